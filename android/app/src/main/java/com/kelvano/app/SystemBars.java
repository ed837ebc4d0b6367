package com.kelvano.app;

import android.app.Activity;
import android.content.SharedPreferences;
import android.graphics.Color;
import android.graphics.drawable.ColorDrawable;
import android.os.Build;
import android.view.View;
import android.view.ViewGroup.MarginLayoutParams;
import android.view.Window;
import androidx.core.graphics.ColorUtils;
import androidx.core.graphics.Insets;
import androidx.core.view.ViewCompat;
import androidx.core.view.WindowCompat;
import androidx.core.view.WindowInsetsCompat;
import androidx.core.view.WindowInsetsCompat.Type;
import androidx.core.view.WindowInsetsControllerCompat;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/** The client stands between the phone's bars and above its keyboard, and the bars take its colour. */
@CapacitorPlugin(name = "SystemBars")
public class SystemBars extends Plugin {

    private static final String COLOUR = "bars_colour";

    @Override
    public void load() {
        View client = getBridge().getWebView();
        // Older phones lay the window out between the bars by themselves.
        if (Build.VERSION.SDK_INT >= 35) ViewCompat.setOnApplyWindowInsetsListener(client, SystemBars::keepClear);
        // As the client last was, until it speaks.
        int colour = preferences().getInt(COLOUR, getContext().getColor(R.color.surface));
        client.setBackgroundColor(colour);
        paint(colour);
    }

    private static WindowInsetsCompat keepClear(View client, WindowInsetsCompat insets) {
        Insets taken = insets.getInsets(Type.systemBars() | Type.displayCutout() | Type.ime());
        MarginLayoutParams place = (MarginLayoutParams) client.getLayoutParams();
        place.setMargins(taken.left, taken.top, taken.right, taken.bottom);
        client.setLayoutParams(place);
        return WindowInsetsCompat.CONSUMED;
    }

    @PluginMethod
    public void colour(PluginCall call) {
        int colour;
        try {
            colour = Color.parseColor(call.getString("colour", ""));
        } catch (RuntimeException notAColour) {
            call.reject("Not a colour: " + call.getString("colour"));
            return;
        }
        preferences().edit().putInt(COLOUR, colour).apply();
        getActivity().runOnUiThread(() -> paint(colour));
        call.resolve();
    }

    private SharedPreferences preferences() {
        return getActivity().getPreferences(Activity.MODE_PRIVATE);
    }

    @SuppressWarnings("deprecation")
    private void paint(int colour) {
        Window window = getActivity().getWindow();
        // From Android 15 the bars show what lies behind them, before that they have colours of their own.
        window.setBackgroundDrawable(new ColorDrawable(colour));
        window.setStatusBarColor(colour);
        // The oldest phones have only white buttons there.
        if (Build.VERSION.SDK_INT >= 26) window.setNavigationBarColor(colour);
        if (Build.VERSION.SDK_INT >= 29) window.setNavigationBarContrastEnforced(false);

        boolean isLight = ColorUtils.calculateLuminance(colour) > 0.5;
        WindowInsetsControllerCompat bars = WindowCompat.getInsetsController(window, window.getDecorView());
        bars.setAppearanceLightStatusBars(isLight);
        bars.setAppearanceLightNavigationBars(isLight);
    }
}
