package com.kelvano.app;

import android.app.Activity;
import android.content.Intent;
import android.net.Uri;
import android.os.Build;
import com.getcapacitor.JSObject;
import com.getcapacitor.PluginCall;
import java.io.File;
import java.io.IOException;
import java.nio.file.Files;

/** Takes photos on phones of several versions, and on a slow one, and prints what the client gets. */
class PhotoPickerCheck {

    private static final String HEIC = "....ftypheic, as the phone keeps it";

    private final PhotoPicker picker = new PhotoPicker();
    private final File home;

    private PhotoPickerCheck(File home) {
        this.home = home;
        picker.activity.home = home;
        picker.load();
    }

    public static void main(String[] args) throws Exception {
        for (int at = 1; at < args.length; at++) {
            Build.VERSION.SDK_INT = Integer.parseInt(args[at]);
            new PhotoPickerCheck(new File(args[0], args[at])).run();
        }
        slowly(new File(args[0], "slow"));
        System.exit(0);
    }

    /** The activity goes while a photo is being copied, and another one comes. */
    private static void slowly(File home) throws Exception {
        long now = System.currentTimeMillis();
        leave(home, "1-1000.jpg.part", now - 90_000_000);
        leave(home, "2-1000.jpg.part.jpeg", now - 90_000_000);
        leave(home, "3-1000.jpg.part", now);
        File gallery = new File(home, "gallery.jpg");
        new ProcessBuilder("mkfifo", gallery.getPath()).start().waitFor();

        PhotoPicker first = new PhotoPickerCheck(home).picker;
        PluginCall chosen = call();
        first.choose(chosen);
        first.answer(Activity.RESULT_OK, new Intent("").setData(Uri.parse(gallery.getPath())));
        PluginCall waiting = call();
        first.waiting(waiting);
        first.end();
        PluginCall next = call();
        new PhotoPickerCheck(home).picker.waiting(next);
        tell("copies, and has answered [" + chosen.answer + waiting.answer + next.answer + "]");
        write(gallery, "a slow photo");
        tell("afterwards " + contentOf(next) + ", and has answered the first [" + chosen.answer + waiting.answer + "]");
        String[] halves = new File(home, "files/photos/1-7").list((folder, name) -> name.contains("part"));
        tell("half, and still there " + String.join(" ", halves));
    }

    private static void leave(File home, String name, long when) throws IOException {
        File half = new File(home, "files/photos/1-7/" + name);
        write(half, "half a photo");
        half.setLastModified(when);
    }

    private void run() throws Exception {
        PluginCall first = call();
        picker.take(first);
        PluginCall second = call();
        picker.take(second);
        PluginCall third = call();
        picker.choose(third);
        tell("open " + picker.opened + ", the others " + second.answer + " " + third.answer);
        File photos = new File(home, "files/photos/1-7");
        long number = first.getLong("number", 0L);
        write(new File(photos, number + "-1000.jpg"), HEIC);
        picker.answer(Activity.RESULT_OK, null);
        tell("taken " + contentOf(first));

        // Somebody has set the clock back since.
        File later = new File(photos, number + 1_000_000_000 + "-1000.jpg");
        write(later, "an older one");
        File inGallery = new File(home, "gallery.png");
        write(inGallery, "PNG, which every browser reads");
        PluginCall chosen = call();
        picker.choose(chosen);
        picker.answer(Activity.RESULT_OK, new Intent("").setData(Uri.parse(inGallery.getPath())));
        tell("chosen " + contentOf(chosen));
        PluginCall waiting = call();
        picker.waiting(waiting);
        tell("waiting " + contentOf(waiting));

        PluginCall left = call();
        picker.take(left);
        picker.answer(0, null);
        left.await();
        tell("without a photo " + left.answer);
    }

    private static void tell(String what) {
        System.out.println(Build.VERSION.SDK_INT + " " + what);
    }

    private static PluginCall call() {
        return new PluginCall(new JSObject().put("owner", "1-7"));
    }

    private static void write(File file, String content) throws IOException {
        Files.createDirectories(file.getParentFile().toPath());
        Files.write(file.toPath(), content.getBytes());
    }

    /** What stands in the photos that were answered. */
    private static String contentOf(PluginCall call) throws Exception {
        call.await();
        StringBuilder content = new StringBuilder();
        for (String path : call.answer.replaceAll("[^\\[]*\\[|].*", "").split(", ")) {
            content.append("[").append(new String(Files.readAllBytes(new File(path).toPath()))).append("]");
        }
        return content.toString();
    }
}
