package com.kelvano.app;

import android.app.Activity;
import android.content.ClipData;
import android.content.Intent;
import android.net.Uri;
import android.os.Build;
import android.provider.MediaStore;
import android.util.Log;
import androidx.activity.result.ActivityResult;
import androidx.core.content.FileProvider;
import com.getcapacitor.JSArray;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.ActivityCallback;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.util.ArrayList;
import java.util.Arrays;
import java.util.List;
import java.util.concurrent.atomic.AtomicBoolean;

/**
 * Photos of the phone's camera app and gallery. Each stands in its owner's folder until the client
 * drops it: not in the cache, which a full phone clears. The system may end the app while another one
 * is open; the photos that come then are found here by the next start.
 */
@CapacitorPlugin(name = "PhotoPicker")
public class PhotoPicker extends Plugin {

    private static final String WHOLE = ".jpg";

    /** Of a photo that is not whole yet. */
    private static final String PART = ".part";

    /** Between a picker's opening and its answer. Another one would take the first one's call away. */
    private final AtomicBoolean isOpen = new AtomicBoolean();

    @PluginMethod
    public void take(PluginCall call) {
        File photo = place(call, 0);
        // Kept by the system with the call, and there again when the photo comes.
        call.getData().put("photo", photo.getPath());
        String files = getContext().getPackageName() + ".fileprovider";
        Uri place = FileProvider.getUriForFile(getContext(), files, photo);
        open(call, new Intent(MediaStore.ACTION_IMAGE_CAPTURE).putExtra(MediaStore.EXTRA_OUTPUT, place), "taken");
    }

    @PluginMethod
    public void choose(PluginCall call) {
        boolean isSeveral = call.getBoolean("several", false);
        open(call, Build.VERSION.SDK_INT >= 33 ? gallery(isSeveral) : files(isSeveral), "chosen");
    }

    /** What the owner has not dropped yet, in order. */
    @PluginMethod
    public void waiting(PluginCall call) {
        File[] photos = folder(call).listFiles(file -> file.length() > 0 && file.getName().endsWith(WHOLE));
        if (photos == null) photos = new File[0];
        Arrays.sort(photos);
        answer(call, Arrays.asList(photos));
    }

    @PluginMethod
    public void drop(PluginCall call) {
        new File(call.getString("photo", "")).delete();
        call.resolve();
    }

    private Intent gallery(boolean isSeveral) {
        Intent gallery = new Intent(MediaStore.ACTION_PICK_IMAGES).setType("image/*");
        if (!isSeveral) return gallery;
        return gallery
            .putExtra(MediaStore.EXTRA_PICK_IMAGES_MAX, MediaStore.getPickImagesMaxLimit())
            .putExtra(MediaStore.EXTRA_PICK_IMAGES_IN_ORDER, true);
    }

    private Intent files(boolean isSeveral) {
        return new Intent(Intent.ACTION_GET_CONTENT)
            .addCategory(Intent.CATEGORY_OPENABLE)
            .setType("image/*")
            .putExtra(Intent.EXTRA_ALLOW_MULTIPLE, isSeveral);
    }

    private void open(PluginCall call, Intent other, String callback) {
        if (!isOpen.compareAndSet(false, true)) {
            answer(call, new ArrayList<>());
            return;
        }
        try {
            startActivityForResult(call, other, callback);
        } catch (RuntimeException failure) {
            isOpen.set(false);
            call.reject(failure.toString());
        }
    }

    @ActivityCallback
    private void taken(PluginCall call, ActivityResult result) {
        isOpen.set(false);
        if (call == null) return;
        File photo = new File(call.getString("photo", ""));
        boolean isTaken = result.getResultCode() == Activity.RESULT_OK && photo.length() > 0;
        if (!isTaken) photo.delete();
        getBridge().execute(() -> {
            if (isTaken) makeReadable(photo);
            answer(call, isTaken ? Arrays.asList(photo) : new ArrayList<>());
        });
    }

    @ActivityCallback
    private void chosen(PluginCall call, ActivityResult result) {
        isOpen.set(false);
        if (call == null) return;
        List<Uri> chosen = chosen(result);
        // In turn with the calls: who asks for what is waiting gets these as well.
        getBridge().execute(() -> copy(call, chosen));
    }

    private List<Uri> chosen(ActivityResult result) {
        List<Uri> chosen = new ArrayList<>();
        Intent data = result.getData();
        if (result.getResultCode() != Activity.RESULT_OK || data == null) return chosen;
        ClipData several = data.getClipData();
        for (int at = 0; several != null && at < several.getItemCount(); at++) chosen.add(several.getItemAt(at).getUri());
        if (chosen.isEmpty() && data.getData() != null) chosen.add(data.getData());
        return chosen;
    }

    /** All of them or none: a page that is missing in the middle would not be noticed. */
    private void copy(PluginCall call, List<Uri> chosen) {
        List<File> photos = new ArrayList<>();
        try {
            for (Uri from : chosen) {
                File photo = place(call, photos.size());
                photos.add(photo);
                File part = new File(photo.getPath() + PART);
                copy(from, part);
                makeReadable(part);
            }
            for (File photo : photos) {
                if (!new File(photo.getPath() + PART).renameTo(photo)) throw new IOException("no place for " + photo.getName());
            }
            answer(call, photos);
        } catch (IOException | RuntimeException failure) {
            for (File photo : photos) {
                photo.delete();
                new File(photo.getPath() + PART).delete();
            }
            call.reject(failure.toString());
        }
    }

    /** One that stays as it is may still be known to the backend. */
    private static void makeReadable(File photo) {
        try {
            WebPhoto.make(photo);
        } catch (IOException | RuntimeException failure) {
            Log.w("PhotoPicker", failure);
        }
    }

    private void copy(Uri from, File to) throws IOException {
        try (InputStream in = getContext().getContentResolver().openInputStream(from); OutputStream out = new FileOutputStream(to)) {
            byte[] piece = new byte[65536];
            for (int length; (length = in.read(piece)) >= 0; ) out.write(piece, 0, length);
        }
    }

    private void answer(PluginCall call, List<File> photos) {
        JSArray paths = new JSArray();
        for (File photo : photos) paths.put(photo.getPath());
        call.resolve(new JSObject().put("photos", paths));
    }

    /** Names in the order of the photos, also where somebody sets the phone's clock back. */
    private File place(PluginCall call, int index) {
        File folder = folder(call);
        folder.mkdirs();
        long number = System.currentTimeMillis();
        String[] others = folder.list();
        for (String other : others == null ? new String[0] : others) {
            long before = Long.parseLong(other.substring(0, other.indexOf('-')));
            number = Math.max(number, index == 0 ? before + 1 : before);
        }
        return new File(folder, number + "-" + (1000 + index) + WHOLE);
    }

    private File folder(PluginCall call) {
        return new File(getContext().getFilesDir(), "photos/" + call.getString("owner", ""));
    }
}
