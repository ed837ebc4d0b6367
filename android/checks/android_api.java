// The part of Android that our Java stands on, for a machine without its SDK: as much as a compiler
// asks for. What the checks run behaves like the phones of each version. One file a package and class;
// they are taken apart before they are compiled.

package android.app;
public class Activity extends android.content.Context {
    public static final int RESULT_OK = -1;
    public interface ScreenCaptureCallback { void onScreenCaptured(); }
    /** At most one, as a phone takes the same one only once. */
    public ScreenCaptureCallback captures;
    public boolean mayDetectCaptures = true;
    public final android.view.WindowManager windows = new android.view.WindowManager();

    protected void onCreate(android.os.Bundle state) {}
    public android.content.Intent getIntent() { return null; }
    public android.view.Window getWindow() { return null; }
    public android.content.SharedPreferences getPreferences(int mode) { return null; }
    public void runOnUiThread(Runnable action) { action.run(); }
    /** How often it was made anew. */
    public int recreations;
    public void recreate() { recreations += 1; }
    public android.view.WindowManager getWindowManager() { return windows; }
    public void registerScreenCaptureCallback(java.util.concurrent.Executor on, ScreenCaptureCallback callback) {
        android.os.Build.needs(34);
        if (!mayDetectCaptures) throw new SecurityException("DETECT_SCREEN_CAPTURE");
        if (captures != null) throw new IllegalStateException("Capture observation already registered");
        captures = callback;
    }
    public void unregisterScreenCaptureCallback(ScreenCaptureCallback callback) {
        android.os.Build.needs(34);
        if (captures != callback) throw new IllegalStateException("Capture observation not registered");
        captures = null;
    }
}

package android.content;
public class Context {
    public static final int MODE_PRIVATE = 0;
    public final android.hardware.display.DisplayManager displays = new android.hardware.display.DisplayManager();

    public <T> T getSystemService(Class<T> service) { return service.cast(displays); }
    public java.util.concurrent.Executor getMainExecutor() { android.os.Build.needs(28); return Runnable::run; }
    public int getColor(int id) { return 0; }
    /** Where a check lets the app keep its files. */
    public java.io.File home;
    public java.io.File getCacheDir() { return new java.io.File(home, "cache"); }
    public java.io.File getFilesDir() { return new java.io.File(home, "files"); }
    public String getPackageName() { return null; }
    public ContentResolver getContentResolver() { return new ContentResolver() {}; }
    public void startActivity(Intent intent) {}
}

package android.os;
public class Build {
    public static class VERSION { public static int SDK_INT; }
    public static void needs(int level) {
        if (VERSION.SDK_INT < level) throw new NoSuchMethodError("from level " + level);
    }
}

package android.view;
public class WindowManager {
    public static class LayoutParams { public static final int FLAG_KEEP_SCREEN_ON = 128; }

    public static final int SCREEN_RECORDING_STATE_NOT_VISIBLE = 0;
    public static final int SCREEN_RECORDING_STATE_VISIBLE = 1;
    public java.util.function.Consumer<Integer> recordings;
    public int recording;

    public int addScreenRecordingCallback(java.util.concurrent.Executor on, java.util.function.Consumer<Integer> callback) {
        android.os.Build.needs(35);
        if (recordings != null) throw new IllegalStateException("already registered");
        recordings = callback;
        return recording;
    }
    public void removeScreenRecordingCallback(java.util.function.Consumer<Integer> callback) {
        android.os.Build.needs(35);
        if (recordings == callback) recordings = null;
    }
}

package android.hardware.display;
public class DisplayManager {
    public static final String DISPLAY_CATEGORY_PRESENTATION = "presentation";
    public interface DisplayListener {
        void onDisplayAdded(int id);
        void onDisplayRemoved(int id);
        void onDisplayChanged(int id);
    }
    public final java.util.List<DisplayListener> listeners = new java.util.ArrayList<>();
    public android.view.Display[] external = {};

    public android.view.Display[] getDisplays(String category) { return external; }
    public void registerDisplayListener(DisplayListener listener, android.os.Handler on) { listeners.add(listener); }
    public void unregisterDisplayListener(DisplayListener listener) { listeners.remove(listener); }
}

package android.view;
public class Display {
    private final int id;
    public Display(int id) { this.id = id; }
    public int getDisplayId() { return id; }
}

package android.util;
public class Log { public static int w(String tag, Throwable cause) { return 0; } }

package androidx.annotation;
public @interface RequiresApi { int value(); }

package android.os;
public class Handler {}

package android.os;
public class Bundle {}

package android.os;
public interface Parcelable {}

package android.net;
public class Uri implements android.os.Parcelable {
    private final String text;
    private Uri(String text) { this.text = text; }
    public static Uri parse(String text) { return new Uri(text); }
    @Override public String toString() { return text; }
}

package android.content;
public class Intent {
    public static final String ACTION_VIEW = "", ACTION_CREATE_DOCUMENT = "", ACTION_GET_CONTENT = "", CATEGORY_OPENABLE = "", EXTRA_ALLOW_MULTIPLE = "", EXTRA_TITLE = "";
    public static final int FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY = 0x00100000;
    public Intent(String action) {}
    public Intent(String action, android.net.Uri data) {}
    public int getFlags() { return 0; }
    private android.net.Uri data;
    public android.net.Uri getData() { return data; }
    public Intent setData(android.net.Uri data) { this.data = data; return this; }
    public Intent setType(String type) { return this; }
    public Intent addCategory(String category) { return this; }
    public Intent putExtra(String name, String value) { return this; }
    public Intent putExtra(String name, boolean value) { return this; }
    public Intent putExtra(String name, int value) { return this; }
    public Intent putExtra(String name, android.os.Parcelable value) { return this; }
    public ClipData getClipData() { return null; }
}

package android.content;
public class ClipData {
    public int getItemCount() { return 0; }
    public Item getItemAt(int index) { return null; }
    public static class Item { public android.net.Uri getUri() { return null; } }
}

package android.content;
public class ActivityNotFoundException extends RuntimeException {}

package android.content;
public abstract class ContentResolver {
    public final java.io.InputStream openInputStream(android.net.Uri from) throws java.io.FileNotFoundException { return new java.io.FileInputStream(from.toString()); }
    public final java.io.OutputStream openOutputStream(android.net.Uri to, String mode) throws java.io.FileNotFoundException { return null; }
}

package android.content;
public interface SharedPreferences {
    int getInt(String key, int otherwise);
    Editor edit();
    interface Editor { Editor putInt(String key, int value); void apply(); }
}

package android.provider;
public class DocumentsContract {
    public static boolean deleteDocument(android.content.ContentResolver in, android.net.Uri document) throws java.io.FileNotFoundException { return true; }
}

package android.provider;
public class MediaStore {
    public static final String ACTION_IMAGE_CAPTURE = "", EXTRA_OUTPUT = "", ACTION_PICK_IMAGES = "", EXTRA_PICK_IMAGES_MAX = "", EXTRA_PICK_IMAGES_IN_ORDER = "";
    public static int getPickImagesMaxLimit() { android.os.Build.needs(33); return 100; }
}

package android.util;
public class Base64 {
    public static final int DEFAULT = 0;
    public static byte[] decode(String text, int flags) { return null; }
}

package android.webkit;
public class MimeTypeMap {
    public static MimeTypeMap getSingleton() { return null; }
    public String getMimeTypeFromExtension(String ending) { return null; }
}

package android.webkit;
public @interface JavascriptInterface {}

package android.webkit;
public class WebView extends android.view.View { public void addJavascriptInterface(Object object, String name) {} }

package android.view;
public class View {
    public void setKeepScreenOn(boolean on) {}
    public void setBackgroundColor(int colour) {}
    public ViewGroup.LayoutParams getLayoutParams() { return null; }
    public void setLayoutParams(ViewGroup.LayoutParams params) {}
}

package android.view;
public class ViewGroup {
    public static class LayoutParams {}
    public static class MarginLayoutParams extends LayoutParams { public void setMargins(int left, int top, int right, int bottom) {} }
}

package android.view;
public abstract class Window {
    public abstract View getDecorView();
    public abstract void setBackgroundDrawable(android.graphics.drawable.Drawable drawable);
    @Deprecated public abstract void setStatusBarColor(int colour);
    @Deprecated public abstract void setNavigationBarColor(int colour);
    public void setNavigationBarContrastEnforced(boolean isEnforced) {}
    public void addFlags(int flags) {}
    public void clearFlags(int flags) {}
}

package android.graphics;
public class Color { public static int parseColor(String text) { return 0; } }

package android.graphics;
public final class Bitmap {
    public enum CompressFormat { JPEG }
    private final String look;
    public Bitmap(String look) { this.look = look; }
    public boolean compress(CompressFormat format, int quality, java.io.OutputStream out) {
        try {
            out.write((format + " " + look).getBytes());
            return true;
        } catch (java.io.IOException failure) {
            return false;
        }
    }
    public void recycle() {}
}

package android.graphics;
public final class ImageDecoder {
    public static final int ALLOCATOR_SOFTWARE = 1;
    public static class Source {}
    public static class ImageInfo { public android.util.Size getSize() { return new android.util.Size(4000, 3000); } }
    public interface OnHeaderDecodedListener { void onHeaderDecoded(ImageDecoder decoder, ImageInfo info, Source source); }
    private int sample = 1;
    private int place;

    public static Source createSource(java.io.File file) { android.os.Build.needs(28); return new Source(); }
    public static Bitmap decodeBitmap(Source source, OnHeaderDecodedListener listener) throws java.io.IOException {
        ImageDecoder decoder = new ImageDecoder();
        listener.onHeaderDecoded(decoder, new ImageInfo(), source);
        if (decoder.place != ALLOCATOR_SOFTWARE) throw new java.io.IOException("can't be packed");
        return new Bitmap(4000 / decoder.sample + " × " + 3000 / decoder.sample);
    }
    public void setTargetSampleSize(int size) { sample = size; }
    public void setAllocator(int place) { this.place = place; }
}

package android.util;
public final class Size {
    private final int width, height;
    public Size(int width, int height) { this.width = width; this.height = height; }
    public int getWidth() { return width; }
    public int getHeight() { return height; }
}

package android.webkit;
public abstract class RenderProcessGoneDetail { public abstract boolean didCrash(); }

package android.graphics.drawable;
public abstract class Drawable {}

package android.graphics.drawable;
public class ColorDrawable extends Drawable { public ColorDrawable(int colour) {} }

package androidx.activity.result;
public final class ActivityResult {
    private final int code;
    private final android.content.Intent data;
    public ActivityResult(int code, android.content.Intent data) { this.code = code; this.data = data; }
    public int getResultCode() { return code; }
    public android.content.Intent getData() { return data; }
}

package androidx.appcompat.app;
public class AppCompatActivity extends android.app.Activity {
    public final androidx.lifecycle.Lifecycle life = new androidx.lifecycle.Lifecycle();
    public androidx.lifecycle.Lifecycle getLifecycle() { return life; }
}

package androidx.lifecycle;
public class Lifecycle {
    public enum State {
        DESTROYED, INITIALIZED, CREATED, STARTED, RESUMED;
        public boolean isAtLeast(State other) { return compareTo(other) >= 0; }
    }
    public State now = State.RESUMED;
    public State getCurrentState() { return now; }
}

package androidx.core.content;
public class FileProvider { public static android.net.Uri getUriForFile(android.content.Context context, String authority, java.io.File file) { return android.net.Uri.parse(file.getPath()); } }

package androidx.core.graphics;
public final class ColorUtils { public static double calculateLuminance(int colour) { return 0; } }

package androidx.core.graphics;
public final class Insets { public final int left = 0, top = 0, right = 0, bottom = 0; }

package androidx.core.view;
public interface OnApplyWindowInsetsListener { WindowInsetsCompat onApplyWindowInsets(android.view.View view, WindowInsetsCompat insets); }

package androidx.core.view;
public class ViewCompat { public static void setOnApplyWindowInsetsListener(android.view.View view, OnApplyWindowInsetsListener listener) {} }

package androidx.core.view;
public final class WindowCompat {
    public static WindowInsetsControllerCompat getInsetsController(android.view.Window window, android.view.View view) { return null; }
}

package androidx.core.view;
public class WindowInsetsCompat {
    public static final WindowInsetsCompat CONSUMED = null;
    public androidx.core.graphics.Insets getInsets(int types) { return null; }
    public static final class Type {
        public static int systemBars() { return 0; }
        public static int displayCutout() { return 0; }
        public static int ime() { return 0; }
    }
}

package androidx.core.view;
public final class WindowInsetsControllerCompat {
    public void setAppearanceLightStatusBars(boolean isLight) {}
    public void setAppearanceLightNavigationBars(boolean isLight) {}
}

package com.kelvano.app;
public final class R { public static final class color { public static final int surface = 0; } }

package org.json;
public class JSONArray { public JSONArray put(Object value) { return this; } }
