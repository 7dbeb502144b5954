package org.pagemoor.desktop;

import java.io.IOException;
import java.util.Locale;

/** Opens addresses in the web browser or the mail program. */
public final class Browser {
    private Browser() {}

    /**
     * Opens an address. Only web and e-mail addresses are allowed, because other addresses could start any
     * program.
     */
    public static void open(String address) {
        String scheme = address.toLowerCase(Locale.ROOT);
        if (!Desktop.hasWindow() || !(scheme.matches("(https?|mailto):.*"))) return;
        try {
            new ProcessBuilder("xdg-open", scheme.startsWith("mailto:") ? Mail.address(address) : address).start();
        } catch (IOException e) {
            System.err.println("The web address cannot be opened: " + e.getMessage());
        }
    }
}
