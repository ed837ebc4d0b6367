package com.kelvano.app;

import android.view.Window;
import android.view.WindowManager.LayoutParams;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Keeps the screen on for the client, whose own way to ask for that web views don't know. */
@CapacitorPlugin(name = "Awake")
public class Awake extends Plugin {

    @PluginMethod
    public void keep(PluginCall call) {
        boolean on = Boolean.TRUE.equals(call.getBoolean("on"));
        getActivity().runOnUiThread(() -> {
            Window window = getActivity().getWindow();
            if (on) window.addFlags(LayoutParams.FLAG_KEEP_SCREEN_ON);
            else window.clearFlags(LayoutParams.FLAG_KEEP_SCREEN_ON);
        });
        call.resolve();
    }
}
