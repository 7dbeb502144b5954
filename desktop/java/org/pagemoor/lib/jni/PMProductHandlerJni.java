package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Dialogs;

/** Asks the reader whether a title should be deleted from the device. */
public final class PMProductHandlerJni {
    private PMProductHandlerJni() {}

    public static native void onUninstallOK();

    public static void showUninstallConfirmation(String title, String message, String confirm, String cancel) {
        Dialogs.ask(title, message, confirm, cancel, confirmed -> {
            if (confirmed) onUninstallOK();
        });
    }
}
