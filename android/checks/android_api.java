// The part of Android that our Java stands on, for a machine without its SDK: as much as a compiler
// asks for. What the exam guard uses behaves like the phones of each version. One file a package and
// class; they are taken apart before they are compiled.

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
    public java.io.File getCacheDir() { return null; }
    public String getPackageName() { return null; }
    public ContentResolver getContentResolver() { return null; }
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
public class Uri implements android.os.Parcelable { public static Uri parse(String text) { return null; } }

package android.content;
public class Intent {
    public static final String ACTION_VIEW = "", ACTION_CREATE_DOCUMENT = "", ACTION_GET_CONTENT = "", CATEGORY_OPENABLE = "", EXTRA_ALLOW_MULTIPLE = "", EXTRA_TITLE = "";
    public static final int FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY = 0x00100000;
    public Intent(String action) {}
    public Intent(String action, android.net.Uri data) {}
    public int getFlags() { return 0; }
    public android.net.Uri getData() { return null; }
    public Intent setData(android.net.Uri data) { return this; }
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
    public final java.io.InputStream openInputStream(android.net.Uri from) throws java.io.FileNotFoundException { return null; }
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
    public static final int NO_WRAP = 2;
    public static String encodeToString(byte[] bytes, int flags) { return null; }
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
}

package android.graphics;
public class Color { public static int parseColor(String text) { return 0; } }

package android.graphics.drawable;
public abstract class Drawable {}

package android.graphics.drawable;
public class ColorDrawable extends Drawable { public ColorDrawable(int colour) {} }

package androidx.activity.result;
public final class ActivityResult {
    public int getResultCode() { return 0; }
    public android.content.Intent getData() { return null; }
}

package androidx.appcompat.app;
public class AppCompatActivity extends android.app.Activity {}

package androidx.core.content;
public class FileProvider { public static android.net.Uri getUriForFile(android.content.Context context, String authority, java.io.File file) { return null; } }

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
