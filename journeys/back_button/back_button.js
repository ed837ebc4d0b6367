/** What the browser's own back button does to the page in front. */
globalThis.pressBack = () => chrome.tabs.goBack();
