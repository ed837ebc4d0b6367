package com.kelvano.app;

import android.app.Activity;
import android.hardware.display.DisplayManager.DisplayListener;
import android.os.Build;
import android.view.Display;
import android.view.WindowManager;
import java.util.ArrayList;
import java.util.List;

/** Takes the exam guard through exams on phones of several versions, and prints what the client hears. */
class ExamGuardCheck {

    private final Activity phone = new Activity();
    private final List<String> heard = new ArrayList<>();
    private final ExamGuard guard = new ExamGuard(phone, heard::add);

    public static void main(String[] levels) {
        for (String level : levels) {
            Build.VERSION.SDK_INT = Integer.parseInt(level);
            ExamGuardCheck check = new ExamGuardCheck();
            check.guard.start();
            check.tell(level + " quiet start");
            check.everythingHappens();
            check.tell(level + " exam");
            check.guard.start();
            check.tell(level + " next exam, all still going on");
            check.guard.stop();
            check.guard.stop();
            check.everythingHappens();
            check.tell(level + " afterwards");

            ExamGuardCheck refused = new ExamGuardCheck();
            refused.phone.mayDetectCaptures = false;
            refused.guard.start();
            refused.everythingHappens();
            refused.guard.stop();
            refused.tell(level + " exam without leave to see captures");
        }
    }

    private void tell(String when) {
        System.out.println(when + ": " + String.join(" ", heard));
        heard.clear();
    }

    private void everythingHappens() {
        WindowManager windows = phone.getWindowManager();
        if (phone.captures != null) phone.captures.onScreenCaptured();
        windows.recording = WindowManager.SCREEN_RECORDING_STATE_VISIBLE;
        if (windows.recordings != null) {
            windows.recordings.accept(WindowManager.SCREEN_RECORDING_STATE_NOT_VISIBLE);
            windows.recordings.accept(windows.recording);
        }
        int foldablesSecond = 1;
        int television = 2;
        phone.displays.external = new Display[] { new Display(television) };
        for (DisplayListener listener : phone.displays.listeners) {
            listener.onDisplayAdded(foldablesSecond);
            listener.onDisplayAdded(television);
            listener.onDisplayChanged(television);
        }
    }
}
