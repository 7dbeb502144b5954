package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardOpenOption;

/** What servers would keep and never show again: a line each, in a file of the data folder. */
public final class Journal {
    private Journal() {}

    /** Answers whether it is kept. */
    public static boolean add(String file, Object... values) {
        StringBuilder line = new StringBuilder();
        for (Object value : values) line.append(line.isEmpty() ? "" : "\t").append(value);
        Path path = Desktop.data().resolve(file);
        try {
            Files.writeString(path, line + "\n", StandardOpenOption.CREATE, StandardOpenOption.APPEND);
            return true;
        } catch (IOException e) {
            Desktop.tellUnwritten(path, e);
            return false;
        }
    }
}
