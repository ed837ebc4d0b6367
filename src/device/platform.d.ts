/** Set by the build: the version's name and the number that the update check compares. */
declare const __APP_VERSION__: string | undefined;

interface Window {
  /** Desktop browsers only. */
  showSaveFilePicker?(options: { suggestedName: string }): Promise<FileSystemFileHandle>;
}
