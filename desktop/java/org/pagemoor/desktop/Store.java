package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.channels.FileChannel;
import java.nio.charset.CharacterCodingException;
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
import org.json.JSONObject;

/**
 * Named values in a file, which other programs may change too. A change counts at once and is written beside the
 * frames, onto what the file holds by then: whoever ends the program in between loses that change at most.
 */
public final class Store {
    /** Which of the files that follow one another under the same name. */
    private record Edition(FileTime time, long size, Object key) {}

    private static final ExecutorService writer = Desktop.worker("settings");

    private final Path file;
    private Edition edition;
    /** Those of that edition, with the changes that it does not have yet. */
    private JSONObject values = new JSONObject();
    private final List<Consumer<JSONObject>> unsaved = new ArrayList<>();

    public Store(Path file) {
        this.file = file;
    }

    public synchronized boolean contains(String key) {
        return values().opt(key) != null;
    }

    /** The value when it is of the kind of the fallback, else the fallback. */
    public synchronized <T> T get(String key, T fallback) {
        return as(fallback, values().opt(key));
    }

    /** From a named map of values. */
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
        if (!value.equals(values().opt(key))) change(all -> all.members().put(key, value));
    }

    public synchronized void set(String map, String key, Object value) {
        if (value.equals(get(map, new JSONObject()).opt(key))) return;
        change(all -> {
            if (!(all.opt(map) instanceof JSONObject)) all.members().put(map, new JSONObject());
            ((JSONObject) all.opt(map)).members().put(key, value);
        });
    }

    public synchronized void clear() {
        change(all -> all.members().clear());
    }

    /** Waits until the files have all that was changed. */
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
            show(read(), latest);
        } catch (IOException e) {
            System.err.println(System.getProperty("user.name") + " may not read " + file + ": " + e);
            edition = latest; // it is asked for all the time
        }
        return values;
    }

    private void show(JSONObject saved, Edition of) {
        unsaved.forEach(change -> change.accept(saved));
        values = saved;
        edition = of;
    }

    /** Null while there is no file. */
    private Edition edition() {
        // Many never have a file, and are asked all the time: an exception costs more than the look.
        if (edition == null && !Files.exists(file)) return null;
        try {
            BasicFileAttributes now = Files.readAttributes(file, BasicFileAttributes.class);
            return new Edition(now.lastModifiedTime(), now.size(), now.fileKey());
        } catch (IOException e) {
            return null;
        }
    }

    /** A file that can be opened, and holds no values, is put aside. */
    private JSONObject read() throws IOException {
        try {
            return Files.exists(file) ? new JSONObject(Files.readString(file)) : new JSONObject();
        } catch (CharacterCodingException | IllegalArgumentException e) {
            // Whoever mends it by hand finds it there.
            Path aside = file.resolveSibling(file.getFileName() + ".broken");
            for (int i = 2; Files.exists(aside); i++) aside = file.resolveSibling(file.getFileName() + ".broken" + i);
            System.err.println(file + " cannot be read and is now " + aside + ": " + e.getMessage());
            try {
                Files.move(file, aside);
            } catch (IOException again) {
                System.err.println(again);
            }
            return new JSONObject();
        }
    }

    /** Only one program at a time does this in a folder. */
    private void save() {
        Path lock = file.resolveSibling(".lock");
        try (FileChannel channel = FileChannel.open(lock, StandardOpenOption.CREATE, StandardOpenOption.WRITE)) {
            channel.lock();
            List<Consumer<JSONObject>> changes;
            synchronized (this) {
                changes = List.copyOf(unsaved);
            }
            if (changes.isEmpty()) return; // an earlier one took them along
            JSONObject all = read();
            changes.forEach(change -> change.accept(all));
            Path beside = file.resolveSibling(file.getFileName() + ".new");
            Files.writeString(beside, all.toString());
            synchronized (this) {
                Files.move(beside, file, StandardCopyOption.ATOMIC_MOVE);
                unsaved.subList(0, changes.size()).clear();
                show(all, edition());
            }
        } catch (IOException e) {
            Desktop.tellUnwritten(file, e);
        }
    }
}
