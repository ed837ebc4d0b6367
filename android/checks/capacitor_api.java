// The part of Capacitor that our plug-ins stand on, for checks that run them: the real one needs a phone.
// It calls them as the real one does. One file a package and class, as in android_api.java.

package com.getcapacitor;
public class Plugin {
    public final android.app.Activity activity = new android.app.Activity();
    /** Which of the phone's own pages are open, by what hears their answers. */
    public final java.util.List<String> opened = new java.util.ArrayList<>();
    private PluginCall last;
    private final Bridge bridge = new Bridge();

    public void load() {}
    protected void handleOnDestroy() {}
    /** Its activity goes. */
    public void end() {
        handleOnDestroy();
        bridge.hasEnded = true;
    }
    public Bridge getBridge() { return bridge; }
    public android.content.Context getContext() { return activity; }
    public android.app.Activity getActivity() { return activity; }
    protected void notifyListeners(String event, JSObject data) {}
    public void startActivityForResult(PluginCall call, android.content.Intent intent, String callback) {
        opened.add(callback);
        last = call;
    }
    /** The page that was opened last closes. */
    public void answer(int code, android.content.Intent data) throws ReflectiveOperationException {
        java.lang.reflect.Method hears = getClass().getDeclaredMethod(
            opened.remove(opened.size() - 1), PluginCall.class, androidx.activity.result.ActivityResult.class);
        hears.setAccessible(true);
        hears.invoke(this, last, new androidx.activity.result.ActivityResult(code, data));
    }
}

package com.getcapacitor;
public class Bridge {
    volatile boolean hasEnded;
    public void execute(Runnable work) { if (!hasEnded) work.run(); }
}

package com.getcapacitor;
public class PluginCall {
    private final JSObject data;
    /** Empty until there is one. */
    public volatile String answer = "";

    public PluginCall(JSObject data) { this.data = data; }
    public void await() throws InterruptedException { while (answer.isEmpty()) Thread.sleep(5); }
    public JSObject getData() { return data; }
    public String getString(String key, String otherwise) { return (String) data.values.getOrDefault(key, otherwise); }
    public String getString(String key) { return getString(key, null); }
    public Long getLong(String key, Long otherwise) { return (Long) data.values.getOrDefault(key, otherwise); }
    public Integer getInt(String key, Integer otherwise) { return (Integer) data.values.getOrDefault(key, otherwise); }
    public Boolean getBoolean(String key, Boolean otherwise) { return (Boolean) data.values.getOrDefault(key, otherwise); }
    public void resolve() { answer = "done"; }
    public void resolve(JSObject reply) { answer = reply.values.toString(); }
    public void reject(String reason, String code) { reject(reason); }
    public void reject(String reason) { answer = "refused: " + reason; }
}

package com.getcapacitor;
public class JSObject {
    public final java.util.Map<String, Object> values = new java.util.TreeMap<>();
    public JSObject put(String key, Object value) { values.put(key, value); return this; }
}

package com.getcapacitor;
public class JSArray {
    private final java.util.List<Object> values = new java.util.ArrayList<>();
    public JSArray put(Object value) { values.add(value); return this; }
    @Override public String toString() { return values.toString(); }
}

package com.getcapacitor;
public @interface PluginMethod {}

package com.getcapacitor.annotation;
public @interface ActivityCallback {}

package com.getcapacitor.annotation;
public @interface CapacitorPlugin { String name(); }
