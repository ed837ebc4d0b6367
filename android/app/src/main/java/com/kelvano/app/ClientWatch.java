package com.kelvano.app;

import android.webkit.RenderProcessGoneDetail;
import android.webkit.WebView;
import androidx.appcompat.app.AppCompatActivity;
import androidx.lifecycle.Lifecycle;
import com.getcapacitor.WebViewListener;

/**
 * A phone that is short of memory may end what the client runs in, also under the user's eyes. Then it
 * is started anew, and opens the page that was open.
 */
class ClientWatch extends WebViewListener {

    private final AppCompatActivity activity;

    ClientWatch(AppCompatActivity activity) {
        this.activity = activity;
    }

    /** Unless it is handled the system ends the app: out of sight it comes back as it was left. */
    @Override
    public boolean onRenderProcessGone(WebView client, RenderProcessGoneDetail detail) {
        boolean isOnScreen = activity.getLifecycle().getCurrentState().isAtLeast(Lifecycle.State.STARTED);
        // What crashed would crash again, for ever.
        if (detail.didCrash() || !isOnScreen) return false;
        activity.recreate();
        return true;
    }
}
