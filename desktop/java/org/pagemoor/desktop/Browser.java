package org.pagemoor.desktop;

import java.io.IOException;
import java.lang.ProcessBuilder.Redirect;
import java.util.List;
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
            start(List.of("xdg-open", scheme.startsWith("mailto:") ? Mail.address(address) : address));
        } catch (IOException e) {
            System.err.println("The web address cannot be opened: " + e.getMessage());
        }
    }

    /** Starts a browser or a mail program in the language of the reader. Its output is discarded. */
    static void start(List<String> command) throws IOException {
        // If the output were a pipe, the program would stop when the pipe is full.
        ProcessBuilder program = new ProcessBuilder(command);
        program.redirectOutput(Redirect.DISCARD).redirectError(Redirect.DISCARD);
        // pagemoor sets LC_ALL for its own process. This value would hide the language of the reader.
        program.environment().remove("LC_ALL");
        program.start();
    }
}
