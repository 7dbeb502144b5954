package org.pagemoor.lib.jni;

import org.json.JSONArray;
import org.pagemoor.desktop.Browser;
import org.pagemoor.desktop.Desktop;
import org.pagemoor.desktop.Json;

/**
 * Titles that are also installed as separate apps. `app` is the in-app id of the title in the store, and not
 * the package name of the separate app.
 */
public final class PMStandaloneProductHandlerJni {
    private PMStandaloneProductHandlerJni() {}

    /**
     * Returns whether a title is installed as a separate app. The setting "standalone" contains these titles.
     */
    public static boolean hasStandaloneAppInstalled(String app) {
        return Json.elements(Desktop.setting("standalone", new JSONArray())).contains(app);
    }

    public static void openStandaloneApp(String app) {}

    public static void openStoreUrl(String address) {
        Browser.open(address);
    }
}
