package org.pagemoor.desktop;

import java.io.IOException;
import java.util.Locale;

/** Addresses outside the app. */
public final class Browser {
    private Browser() {}

    /** Only what a browser or a mail program opens: any other address could start anything. */
    public static void open(String address) {
        String scheme = address.toLowerCase(Locale.ROOT);
        if (!Desktop.hasWindow() || !(scheme.matches("(https?|mailto):.*"))) return;
        try {
            new ProcessBuilder("xdg-open", scheme.startsWith("mailto:") ? Mail.address(address) : address).start();
        } catch (IOException e) {
            System.err.println("The address cannot be opened: " + e.getMessage());
        }
    }
}
