package com.kelvano.app;

import android.content.Intent;
import android.net.Uri;
import android.webkit.JavascriptInterface;
import com.getcapacitor.Plugin;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Hands links to other apps. The client calls directly: it wants to know at once whether one opened. */
@CapacitorPlugin(name = "OutsideLinks")
public class OutsideLinks extends Plugin {

    @Override
    public void load() {
        getBridge().getWebView().addJavascriptInterface(this, "outsideLinks");
    }

    @JavascriptInterface
    public boolean open(String address) {
        try {
            getActivity().startActivity(new Intent(Intent.ACTION_VIEW, Uri.parse(address)));
            return true;
        } catch (RuntimeException nobodyOpensIt) {
            return false;
        }
    }
}
