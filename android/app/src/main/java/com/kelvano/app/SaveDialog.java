package com.kelvano.app;

import android.app.Activity;
import android.content.ActivityNotFoundException;
import android.content.ContentResolver;
import android.content.Intent;
import android.net.Uri;
import android.provider.DocumentsContract;
import android.util.Base64;
import android.webkit.MimeTypeMap;
import androidx.activity.result.ActivityResult;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.ActivityCallback;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;

/**
 * Saves a file where the user chooses. Its bytes come first, in pieces, and wait in the cache: the
 * system keeps the call that opened the dialog, and ends an app that gives it much to keep.
 */
@CapacitorPlugin(name = "SaveDialog")
public class SaveDialog extends Plugin {

    @PluginMethod
    public void add(PluginCall call) {
        boolean isFirst = call.getBoolean("first", false);
        try (OutputStream waiting = new FileOutputStream(waiting(call), !isFirst)) {
            waiting.write(Base64.decode(call.getString("piece", ""), Base64.DEFAULT));
            call.resolve();
        } catch (IOException | IllegalArgumentException failure) {
            call.reject(failure.toString());
        }
    }

    @PluginMethod
    public void save(PluginCall call) {
        String name = call.getString("name", "");
        String ending = name.substring(name.lastIndexOf('.') + 1).toLowerCase();
        String type = MimeTypeMap.getSingleton().getMimeTypeFromExtension(ending);
        Intent dialog = new Intent(Intent.ACTION_CREATE_DOCUMENT)
            .addCategory(Intent.CATEGORY_OPENABLE)
            .setType(type == null ? "application/octet-stream" : type)
            .putExtra(Intent.EXTRA_TITLE, name);
        try {
            startActivityForResult(call, dialog, "chosen");
        } catch (ActivityNotFoundException failure) {
            waiting(call).delete();
            call.reject(failure.toString());
        }
    }

    @ActivityCallback
    private void chosen(PluginCall call, ActivityResult result) {
        // The answer came after the system had ended the app, and forgotten the call.
        if (call == null) return;
        Uri place = result.getResultCode() == Activity.RESULT_OK ? result.getData().getData() : null;
        // On a thread of its own: the place may be far away.
        new Thread(() -> finish(call, place)).start();
    }

    private void finish(PluginCall call, Uri place) {
        File waiting = waiting(call);
        try {
            if (place != null) copy(waiting, place);
            call.resolve(new JSObject().put("saved", place != null));
        } catch (IOException | RuntimeException failure) {
            call.reject(failure.toString());
        }
        waiting.delete();
    }

    private void copy(File from, Uri to) throws IOException {
        ContentResolver resolver = getContext().getContentResolver();
        try (InputStream in = new FileInputStream(from); OutputStream out = resolver.openOutputStream(to, "wt")) {
            byte[] piece = new byte[65536];
            for (int length; (length = in.read(piece)) >= 0; ) out.write(piece, 0, length);
        } catch (IOException | RuntimeException failure) {
            // Half a file would look like a whole one.
            DocumentsContract.deleteDocument(resolver, to);
            throw failure;
        }
    }

    private File waiting(PluginCall call) {
        return new File(getContext().getCacheDir(), "saving-" + call.getInt("id"));
    }
}
