package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import org.json.JSONObject;

/**
 * Named values in a file. Every change is written at once, beside the file, and takes its place whole: whoever ends
 * the program in between loses that change at most.
 */
public final class Store {
    private final Path file;
    private final JSONObject values;

    public Store(Path file) {
        this.file = file;
        this.values = read(file);
    }

    private static JSONObject read(Path file) {
        try {
            return Files.exists(file) ? new JSONObject(Files.readString(file)) : new JSONObject();
        } catch (IOException | IllegalArgumentException e) {
            // Whoever mends it by hand finds it there.
            Path aside = file.resolveSibling(file.getFileName() + ".broken");
            System.err.println(file + " cannot be read and is now " + aside + ": " + e.getMessage());
            try {
                Files.move(file, aside, StandardCopyOption.REPLACE_EXISTING);
            } catch (IOException again) {
                System.err.println(again);
            }
            return new JSONObject();
        }
    }

    public synchronized boolean contains(String key) {
        return values.opt(key) != null;
    }

    /** The value when it is of the kind of the fallback, else the fallback. */
    public synchronized <T> T get(String key, T fallback) {
        return as(fallback, values.opt(key));
    }

    /** From a named map of values. */
    public synchronized <T> T get(String map, String key, T fallback) {
        return values.opt(map) instanceof JSONObject entries ? as(fallback, entries.opt(key)) : fallback;
    }

    @SuppressWarnings("unchecked")
    static <T> T as(T fallback, Object value) {
        if (value instanceof Number number) {
            if (fallback instanceof Integer) return (T) (Integer) number.intValue();
            if (fallback instanceof Float) return (T) (Float) number.floatValue();
        }
        return fallback.getClass().isInstance(value) ? (T) value : fallback;
    }

    public synchronized void set(String key, Object value) {
        if (!value.equals(values.members().put(key, value))) write();
    }

    public synchronized void set(String map, String key, Object value) {
        JSONObject entries = get(map, new JSONObject());
        values.members().put(map, entries);
        if (!value.equals(entries.members().put(key, value))) write();
    }

    public synchronized void clear() {
        values.members().clear();
        write();
    }

    private void write() {
        try {
            Path beside = file.resolveSibling(file.getFileName() + ".new");
            Files.writeString(beside, values.toString());
            Files.move(beside, file, StandardCopyOption.ATOMIC_MOVE);
        } catch (IOException e) {
            System.err.println(file + " cannot be written: " + e);
        }
    }
}
