package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.channels.FileChannel;
import java.nio.charset.CharacterCodingException;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.StandardOpenOption;
import java.nio.file.attribute.BasicFileAttributes;
import java.nio.file.attribute.FileTime;
import java.util.ArrayList;
import java.util.List;
import java.util.concurrent.ExecutorService;
import java.util.function.Consumer;
import org.json.JSONException;
import org.json.JSONObject;

/**
 * Named values in a JSON file, which other programs may change too. Each change of a value is visible
 * immediately, and is then saved on a separate thread. All other values in the file stay as they are, so that
 * changes by other programs are kept.
 */
public final class SavedValues {
    /**
     * Identifies a version of the file. If it differs from the stored `edition`, another program has changed
     * the file.
     */
    private record Edition(FileTime time, long size, Object key) {}

    private static final ExecutorService writer = Desktop.worker("settings");

    private final Path file;
    private Edition edition;
    /** The values that were last read from the file, with all changes that are not saved yet. */
    private JSONObject values = new JSONObject();
    private final List<Consumer<JSONObject>> unsaved = new ArrayList<>();

    public SavedValues(Path file) {
        this.file = file;
    }

    public synchronized boolean contains(String key) {
        return !values().isNull(key);
    }

    /**
     * Returns a value. If the value does not exist or has another type than the fallback, returns the
     * fallback.
     */
    public synchronized <T> T get(String key, T fallback) {
        return as(fallback, values().opt(key));
    }

    /** Returns a value from a named map. */
    public synchronized <T> T get(String map, String key, T fallback) {
        return as(fallback, get(map, new JSONObject()).opt(key));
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
        if (!value.equals(values().opt(key))) change(all -> Json.put(all, key, value));
    }

    public synchronized void set(String map, String key, Object value) {
        if (value.equals(get(map, new JSONObject()).opt(key))) return;
        change(all -> {
            if (all.optJSONObject(map) == null) Json.put(all, map, new JSONObject());
            Json.put(all.optJSONObject(map), key, value);
        });
    }

    public synchronized void clear() {
        change(all -> all.keySet().clear());
    }

    /** Waits until all changes are written to the files. */
    static void flush() {
        Desktop.result(writer.submit(() -> {}));
    }

    private void change(Consumer<JSONObject> change) {
        change.accept(values());
        unsaved.add(change);
        writer.execute(this::save);
    }

    private JSONObject values() {
        Edition latest = edition();
        if (latest == null || latest.equals(edition)) return values;
        try {
            replaceValues(read(false), latest);
        } catch (IOException e) {
            System.err.println("The user " + System.getProperty("user.name") + " has no permission to read " + file
                    + ": " + e);
            edition = latest; // otherwise the error would be printed in every call
        }
        return values;
    }

    private void replaceValues(JSONObject saved, Edition of) {
        unsaved.forEach(change -> change.accept(saved));
        values = saved;
        edition = of;
    }

    /** Returns the current version of the file, or null if the file does not exist. */
    private Edition edition() {
        // Many of the files never exist, and this method is called often. The check avoids the exception
        // below, which is slow.
        if (edition == null && !Files.exists(file)) return null;
        try {
            BasicFileAttributes now = Files.readAttributes(file, BasicFileAttributes.class);
            return new Edition(now.lastModifiedTime(), now.size(), now.fileKey());
        } catch (IOException e) {
            return null;
        }
    }

    /**
     * Reads the file. If the file contains no valid JSON, returns an empty object. If `willReplaceFile` is
     * true, an invalid file is also renamed, so that the user can still repair it.
     */
    private JSONObject read(boolean willReplaceFile) throws IOException {
        try {
            return Files.exists(file) ? Json.parse(Files.readString(file)) : new JSONObject();
        } catch (CharacterCodingException | JSONException e) {
            String mistake = e instanceof JSONException ? e.getMessage() : "the text is not encoded as UTF-8";
            if (!willReplaceFile) {
                System.err.println(file + " cannot be read: " + mistake);
                return new JSONObject();
            }
            Path aside = file.resolveSibling(file.getFileName() + ".broken");
            for (int i = 2; Files.exists(aside); i++) aside = file.resolveSibling(file.getFileName() + ".broken" + i);
            System.err.println(file + " cannot be read and was renamed to " + aside + ": " + mistake);
            try {
                Files.move(file, aside);
            } catch (IOException again) {
                System.err.println(again);
            }
            return new JSONObject();
        }
    }

    /**
     * Writes all unsaved changes to the file. A lock prevents other programs from writing at the same time.
     */
    private void save() {
        Path lock = file.resolveSibling(".lock");
        try (FileChannel channel = FileChannel.open(lock, StandardOpenOption.CREATE, StandardOpenOption.WRITE)) {
            Desktop.lock(channel);
            List<Consumer<JSONObject>> changes;
            synchronized (this) {
                changes = List.copyOf(unsaved);
            }
            if (changes.isEmpty()) return; // an earlier call has already saved the changes
            JSONObject all = read(true);
            changes.forEach(change -> change.accept(all));
            Path beside = file.resolveSibling(file.getFileName() + ".new");
            // getBytes replaces half surrogate pairs. Files.writeString would fail, and no value would be saved.
            Files.write(beside, all.toString(0).getBytes(StandardCharsets.UTF_8));
            synchronized (this) {
                Files.move(beside, file, StandardCopyOption.ATOMIC_MOVE);
                unsaved.subList(0, changes.size()).clear();
                replaceValues(all, edition());
            }
        } catch (IOException | JSONException e) {
            Desktop.reportWriteError(file, e);
        }
    }
}
