package com.kelvano.app;

import android.webkit.RenderProcessGoneDetail;
import androidx.appcompat.app.AppCompatActivity;
import androidx.lifecycle.Lifecycle.State;

/** Ends what the client runs in, and prints whether it is started anew or left to the system. */
class ClientWatchCheck {

    public static void main(String[] args) {
        tell("seen", State.RESUMED, false);
        tell("beside another app", State.STARTED, false);
        tell("behind the camera", State.CREATED, false);
        tell("crashed", State.RESUMED, true);
    }

    private static void tell(String how, State state, boolean didCrash) {
        AppCompatActivity activity = new AppCompatActivity();
        activity.life.now = state;
        boolean isHandled = new ClientWatch(activity).onRenderProcessGone(null, new RenderProcessGoneDetail() {
            @Override
            public boolean didCrash() {
                return didCrash;
            }
        });
        System.out.println(how + ": " + (isHandled && activity.recreations == 1 ? "anew" : "left"));
    }
}
