package org.pagemoor.lib.jni;

import org.json.JSONArray;
import org.pagemoor.desktop.Browser;
import org.pagemoor.desktop.Desktop;

/** Titles that are apps of their own. */
public final class PMStandaloneProductHandlerJni {
    private PMStandaloneProductHandlerJni() {}

    /** The setting "standalone" lists them. */
    public static boolean hasStandaloneAppInstalled(String app) {
        return Desktop.setting("standalone", new JSONArray()).elements().contains(app);
    }

    public static void openStandaloneApp(String app) {}

    public static void openStoreUrl(String address) {
        Browser.open(address);
    }
}
