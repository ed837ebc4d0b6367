package com.kelvano.app;

import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.BufferedReader;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.FileReader;
import java.io.FileWriter;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.io.Writer;
import java.net.HttpURLConnection;
import java.net.URL;
import java.nio.charset.StandardCharsets;
import java.util.Map;
import java.util.concurrent.ConcurrentHashMap;

/** Files fetched once, to be read again without a network. They stand in the cache, which the system may clear. */
@CapacitorPlugin(name = "KeptFiles")
public class KeptFiles extends Plugin {

    /** A line that says nothing for so long is dead. */
    private static final int SILENCE = 600_000;

    /** So many bytes arrive before the client hears of it again. */
    private static final long STEP = 65_536;

    /** Of a file that is not whole yet. */
    private static final String PART = ".part";

    private final Map<Integer, HttpURLConnection> running = new ConcurrentHashMap<>();

    /** What an app that was ended had begun. */
    @Override
    public void load() {
        File[] parts = folder().listFiles(file -> file.getName().endsWith(PART));
        for (File part : parts == null ? new File[0] : parts) part.delete();
    }

    /** The page that wanted them has gone, and the next one asks anew. */
    @Override
    protected void handleOnDestroy() {
        for (Integer id : running.keySet()) end(id);
    }

    @PluginMethod
    public void find(PluginCall call) {
        File file = file(call);
        // An empty one is none.
        call.resolve(file.length() > 0 ? at(file) : new JSObject());
    }

    @PluginMethod
    public void remove(PluginCall call) {
        File file = file(call);
        versionOf(file).delete();
        file.delete();
        call.resolve();
    }

    @PluginMethod
    public void download(PluginCall call) {
        try {
            HttpURLConnection line = (HttpURLConnection) new URL(call.getString("url", "")).openConnection();
            line.setReadTimeout(SILENCE);
            if (call.getBoolean("newer", false) && !askForNewer(line, file(call))) {
                call.resolve();
                return;
            }
            // Known before the next call arrives, which may cancel it.
            running.put(call.getInt("id", 0), line);
            new Thread(() -> fetch(call, line)).start();
        } catch (IOException | ClassCastException failure) {
            call.reject(failure.toString());
        }
    }

    @PluginMethod
    public void cancel(PluginCall call) {
        end(call.getInt("id", 0));
        call.resolve();
    }

    private void end(int id) {
        HttpURLConnection line = running.remove(id);
        // Not here: closing a connection may wait for the network.
        if (line != null) new Thread(line::disconnect).start();
    }

    private void fetch(PluginCall call, HttpURLConnection line) {
        File whole = file(call);
        // Of its own: another download of the same file may not have ended yet.
        File part = new File(whole.getPath() + "." + System.nanoTime() + PART);
        int id = call.getInt("id", 0);
        try {
            if (line.getResponseCode() == HttpURLConnection.HTTP_NOT_MODIFIED) {
                call.resolve();
                return;
            }
            if (line.getResponseCode() / 100 != 2) throw new IOException("status " + line.getResponseCode());
            try (InputStream in = line.getInputStream(); OutputStream out = new FileOutputStream(part)) {
                receive(in, out, id, Math.max(0, line.getContentLength()));
            }
            // A network that wants a sign-in first answers with its own page: no good copy makes room for that.
            if (call.getBoolean("newer", false) && !isPdf(part)) throw new IOException("no PDF");
            if (!part.renameTo(whole)) throw new IOException("no place for " + whole.getName());
            keepVersion(line, whole);
            call.resolve(at(whole));
        } catch (FullPhone failure) {
            part.delete();
            call.reject(failure.toString(), "FULL");
        } catch (IOException | RuntimeException failure) {
            part.delete();
            call.reject(failure.toString());
        } finally {
            running.remove(id);
            line.disconnect();
        }
    }

    private void receive(InputStream in, OutputStream out, int id, int total) throws IOException {
        byte[] piece = new byte[16_384];
        long received = 0;
        long told = 0;
        for (int length; (length = in.read(piece)) >= 0; ) {
            if (!running.containsKey(id)) throw new IOException("cancelled");
            try {
                out.write(piece, 0, length);
            } catch (IOException failure) {
                throw new FullPhone(failure);
            }
            received += length;
            if (received - told < STEP && received != total) continue;
            told = received;
            notifyListeners("progress", new JSObject().put("id", id).put("received", received).put("total", total));
        }
        // Where the line breaks there may be no error, only an early end.
        if (received < total) throw new IOException("only " + received + " of " + total);
    }

    /** The phone takes no more of a file. */
    private static class FullPhone extends IOException {

        FullPhone(IOException cause) {
            super(cause);
        }
    }

    private static boolean isPdf(File file) throws IOException {
        byte[] start = new byte[1024];
        try (InputStream in = new FileInputStream(file)) {
            int length = in.read(start);
            return length > 0 && new String(start, 0, length, StandardCharsets.ISO_8859_1).contains("%PDF");
        }
    }

    /** Where the server had named the version of the file, as the header that asks for a newer one. */
    private static File versionOf(File file) {
        return new File(file.getPath() + ".version");
    }

    private static boolean askForNewer(HttpURLConnection line, File file) {
        try (BufferedReader in = new BufferedReader(new FileReader(versionOf(file)))) {
            line.setRequestProperty(in.readLine(), in.readLine());
            return true;
        } catch (IOException | RuntimeException none) {
            return false;
        }
    }

    private static void keepVersion(HttpURLConnection line, File file) {
        String tag = line.getHeaderField("ETag");
        String changed = line.getHeaderField("Last-Modified");
        File version = versionOf(file);
        version.delete();
        if (tag == null && changed == null) return;
        try (Writer out = new FileWriter(version)) {
            out.write(tag != null ? "If-None-Match\n" + tag : "If-Modified-Since\n" + changed);
        } catch (IOException failure) {
            // Half a version would be none of the server's.
            version.delete();
        }
    }

    private static JSObject at(File file) {
        return new JSObject().put("path", file.getAbsolutePath());
    }

    private File file(PluginCall call) {
        return new File(folder(), call.getString("name", ""));
    }

    private File folder() {
        File folder = new File(getContext().getCacheDir(), "pdfs");
        folder.mkdirs();
        return folder;
    }
}
