package com.kelvano.app;

import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/**
 * The client's way to the guard. While it watches, the screen stays on: one that goes dark over a long
 * question would count as leaving the exam.
 */
@CapacitorPlugin(name = "ExamGuard")
public class ExamGuardPlugin extends Plugin {

    private ExamGuard guard;

    @Override
    public void load() {
        guard = new ExamGuard(getActivity(), method -> notifyListeners("call", new JSObject().put("method", method)));
    }

    @PluginMethod
    public void start(PluginCall call) {
        watch(true);
        call.resolve();
    }

    @PluginMethod
    public void stop(PluginCall call) {
        watch(false);
        call.resolve();
    }

    private void watch(boolean on) {
        getActivity().runOnUiThread(() -> {
            getBridge().getWebView().setKeepScreenOn(on);
            if (on) guard.start();
            else guard.stop();
        });
    }

    @Override
    protected void handleOnDestroy() {
        guard.stop();
    }
}
