package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardOpenOption;

/**
 * Log files for data that the app sends to servers but never reads again. Each entry is one line. The log
 * files are in the data folder.
 */
public final class Journal {
    private Journal() {}

    /** Adds a line to a log file. Returns whether the line was written. */
    public static boolean add(String file, Object... values) {
        StringBuilder line = new StringBuilder();
        for (Object value : values) line.append(line.isEmpty() ? "" : "\t").append(value);
        Path path = Desktop.data().resolve(file);
        try {
            Files.writeString(path, line + "\n", StandardOpenOption.CREATE, StandardOpenOption.APPEND);
            return true;
        } catch (IOException e) {
            Desktop.reportWriteError(path, e);
            return false;
        }
    }
}
