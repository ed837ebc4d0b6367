package com.kelvano.app;

import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/** The client's way to the guard. */
@CapacitorPlugin(name = "ExamGuard")
public class ExamGuardPlugin extends Plugin {

    private ExamGuard guard;

    @Override
    public void load() {
        guard = new ExamGuard(getActivity(), method -> notifyListeners("call", new JSObject().put("method", method)));
    }

    @PluginMethod
    public void start(PluginCall call) {
        getActivity().runOnUiThread(guard::start);
        call.resolve();
    }

    @PluginMethod
    public void stop(PluginCall call) {
        getActivity().runOnUiThread(guard::stop);
        call.resolve();
    }

    @Override
    protected void handleOnDestroy() {
        guard.stop();
    }
}
