package com.kelvano.app;

import android.content.Intent;
import android.os.Bundle;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // Whoever only comes back is not led to the old link again.
        boolean reopened = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (savedInstanceState != null || reopened) getIntent().setData(null);

        registerPlugin(SystemBars.class);
        registerPlugin(OutsideLinks.class);
        registerPlugin(SaveDialog.class);
        registerPlugin(ExamGuardPlugin.class);
        registerPlugin(KeptFiles.class);
        registerPlugin(Awake.class);
        registerPlugin(PhotoPicker.class);
        bridgeBuilder.addWebViewListener(new ClientWatch(this));
        super.onCreate(savedInstanceState);
    }
}
