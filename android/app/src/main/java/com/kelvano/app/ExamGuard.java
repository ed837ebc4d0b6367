package com.kelvano.app;

import android.app.Activity;
import android.hardware.display.DisplayManager;
import android.os.Build;
import android.util.Log;
import android.view.Display;
import android.view.WindowManager;
import androidx.annotation.RequiresApi;
import java.util.ArrayList;
import java.util.List;
import java.util.function.Consumer;

/**
 * Watches for what may carry an exam's questions away, and calls the client at each: a screen
 * capture, a recording, another display. Used on the main thread only.
 */
class ExamGuard {

    private final Activity activity;
    private final Consumer<String> client;
    private final List<Runnable> ends = new ArrayList<>();

    ExamGuard(Activity activity, Consumer<String> client) {
        this.activity = activity;
        this.client = client;
    }

    /** What is already going on is told again at each start. */
    void start() {
        stop();
        attempt(this::watchDisplays);
        if (Build.VERSION.SDK_INT >= 34) attempt(this::watchCaptures);
        if (Build.VERSION.SDK_INT >= 35) attempt(this::watchRecordings);
    }

    void stop() {
        ends.forEach(this::attempt);
        ends.clear();
    }

    /** A phone that refuses one of them must not end the exam. */
    private void attempt(Runnable step) {
        try {
            step.run();
        } catch (RuntimeException refused) {
            Log.w("ExamGuard", refused);
        }
    }

    private void watchDisplays() {
        DisplayManager displays = activity.getSystemService(DisplayManager.class);
        DisplayManager.DisplayListener listener = new DisplayManager.DisplayListener() {
            @Override
            public void onDisplayAdded(int id) {
                for (Display display : external(displays)) {
                    if (display.getDisplayId() == id) client.accept("onExternalDisplay");
                }
            }

            @Override
            public void onDisplayRemoved(int id) {}

            @Override
            public void onDisplayChanged(int id) {}
        };
        displays.registerDisplayListener(listener, null);
        ends.add(() -> displays.unregisterDisplayListener(listener));
        if (external(displays).length > 0) client.accept("onExternalDisplay");
    }

    /** A foldable phone's second screen is none of them. */
    private static Display[] external(DisplayManager displays) {
        return displays.getDisplays(DisplayManager.DISPLAY_CATEGORY_PRESENTATION);
    }

    @RequiresApi(34)
    private void watchCaptures() {
        Activity.ScreenCaptureCallback captured = () -> client.accept("onScreenCapture");
        activity.registerScreenCaptureCallback(activity.getMainExecutor(), captured);
        ends.add(() -> activity.unregisterScreenCaptureCallback(captured));
    }

    @RequiresApi(35)
    private void watchRecordings() {
        WindowManager windows = activity.getWindowManager();
        Consumer<Integer> changed = state -> {
            if (state == WindowManager.SCREEN_RECORDING_STATE_VISIBLE) client.accept("onScreenRecord");
        };
        int now = windows.addScreenRecordingCallback(activity.getMainExecutor(), changed);
        ends.add(() -> windows.removeScreenRecordingCallback(changed));
        changed.accept(now);
    }
}
