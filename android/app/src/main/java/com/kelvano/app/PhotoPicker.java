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
import java.io.FileFilter;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.util.ArrayList;
import java.util.Arrays;
import java.util.List;
import java.util.concurrent.Executor;
import java.util.concurrent.Executors;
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

    private static final long DAY = 86_400_000;

    /**
     * Copies and converts photos, which takes long on a slow phone, beside the one thread that all calls of
     * the client share. Who asks for what is waiting is answered here as well, and so gets these photos too.
     * It belongs to no activity: when one ends its photos are still copied, and the next one finds them.
     */
    private static final Executor COPYING = Executors.newSingleThreadExecutor();

    /** Of the newest photos. */
    private static long lastNumber;

    /** Between a picker's opening and its answer. Another one would take the first one's call away. */
    private final AtomicBoolean isOpen = new AtomicBoolean();

    @Override
    public void load() {
        COPYING.execute(this::clear);
    }

    @PluginMethod
    public void take(PluginCall call) {
        number(call);
        File photo = place(call, 0);
        String files = getContext().getPackageName() + ".fileprovider";
        Uri place = FileProvider.getUriForFile(getContext(), files, photo);
        open(call, new Intent(MediaStore.ACTION_IMAGE_CAPTURE).putExtra(MediaStore.EXTRA_OUTPUT, place), "taken");
    }

    @PluginMethod
    public void choose(PluginCall call) {
        number(call);
        boolean isSeveral = call.getBoolean("several", false);
        open(call, Build.VERSION.SDK_INT >= 33 ? gallery(isSeveral) : files(isSeveral), "chosen");
    }

    /** What the owner has not dropped yet, in order. */
    @PluginMethod
    public void waiting(PluginCall call) {
        COPYING.execute(() -> {
            File[] photos = filesIn(folder(call), PhotoPicker::isWhole);
            Arrays.sort(photos);
            answer(call, Arrays.asList(photos));
        });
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
        File photo = place(call, 0);
        if (result.getResultCode() != Activity.RESULT_OK || photo.length() == 0) {
            photo.delete();
            answer(call, new ArrayList<>());
            return;
        }
        COPYING.execute(() -> {
            makeReadable(photo);
            answer(call, Arrays.asList(photo));
        });
    }

    @ActivityCallback
    private void chosen(PluginCall call, ActivityResult result) {
        isOpen.set(false);
        if (call == null) return;
        List<Uri> chosen = chosen(result);
        COPYING.execute(() -> copy(call, chosen));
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
            getBridge().execute(() -> call.reject(failure.toString()));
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

    /** From the thread of all calls, on which the bridge keeps its lists. One that has ended answers nobody. */
    private void answer(PluginCall call, List<File> photos) {
        JSArray paths = new JSArray();
        for (File photo : photos) paths.put(photo.getPath());
        getBridge().execute(() -> call.resolve(new JSObject().put("photos", paths)));
    }

    /** The system keeps it with the call, and it is there again when the photos come. */
    private void number(PluginCall call) {
        File folder = folder(call);
        folder.mkdirs();
        call.getData().put("number", numberAfter(filesIn(folder, file -> true)));
    }

    /** Photos stand in the order in which their pickers were opened, also where somebody sets the phone's clock back. */
    private static synchronized long numberAfter(File[] others) {
        lastNumber = Math.max(lastNumber + 1, System.currentTimeMillis());
        for (File other : others) {
            String name = other.getName();
            lastNumber = Math.max(lastNumber, Long.parseLong(name.substring(0, name.indexOf('-'))) + 1);
        }
        return lastNumber;
    }

    private File place(PluginCall call, int index) {
        return new File(folder(call), call.getLong("number", 0L) + "-" + (1000 + index) + WHOLE);
    }

    private File folder(PluginCall call) {
        return new File(photos(), call.getString("owner", ""));
    }

    private File photos() {
        return new File(getContext().getFilesDir(), "photos");
    }

    /** What an app that was ended has copied half. What is younger than a day may still be written. */
    private void clear() {
        long yesterday = System.currentTimeMillis() - DAY;
        for (File folder : filesIn(photos(), File::isDirectory)) {
            for (File half : filesIn(folder, file -> !isWhole(file) && file.lastModified() < yesterday)) half.delete();
        }
    }

    private static boolean isWhole(File file) {
        return file.length() > 0 && file.getName().endsWith(WHOLE);
    }

    private static File[] filesIn(File folder, FileFilter which) {
        File[] files = folder.listFiles(which);
        return files == null ? new File[0] : files;
    }
}
