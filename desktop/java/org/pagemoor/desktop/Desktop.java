package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.channels.FileChannel;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.Comparator;
import java.util.HashMap;
import java.util.List;
import java.util.Map;
import java.util.Queue;
import java.util.concurrent.ConcurrentLinkedQueue;
import java.util.concurrent.ExecutionException;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;
import java.util.concurrent.Future;
import java.util.stream.Stream;
import org.json.JSONException;
import org.json.JSONObject;
import org.pagemoor.lib.PMHelper;

/**
 * The simulated device on which the app runs. It has a data folder, settings, and a queue of responses for
 * the app.
 */
public final class Desktop {
    static {
        System.load(System.getProperty("pagemoor.library"));
    }

    private static final Queue<Runnable> answers = new ConcurrentLinkedQueue<>();
    private static Path data;
    private static boolean window;
    private static boolean isReadOnly;
    private static final Map<String, SavedValues> stores = new HashMap<>();
    /**
     * Settings that are only valid until the program ends. Other threads also read them. The object is
     * therefore never changed, but replaced by a new object.
     */
    private static volatile JSONObject changed = new JSONObject();

    private Desktop() {}

    /** Starts or restarts the simulated device with the data in `folder`. */
    public static void open(String folder, boolean hasWindow) {
        if (data != null) {
            Network.clear();
            Downloads.clear();
        }
        data = Path.of(folder);
        window = hasWindow;
        answers.clear();
        isReadOnly = !Files.isWritable(data);
        if (isReadOnly) System.err.println("The program saves nothing, because the folder " + data
                + " is read-only. To save data, copy the folder with this command, and play the copy: "
                + "cp -rL --no-preserve=mode \"" + data + "\" ~/my-copy");
        try {
            Files.createDirectories(files());
        } catch (IOException e) {
            reportWriteError(files(), e);
        }
        deleteRemovedFiles();
        Transfer.finishInstallations();
        save();
        stores.clear();
        changed = new JSONObject();
        Camera.clear();
        Recorder.clear();
        Dialogs.clear();
        Sounds.clear();
        Video.clear();
        PMHelper.nativeSetApkPath(packaged().toString());
        PMHelper.nativeSetWritablePath(files().toString());
        post(Billing::sendMissedResponses);
    }

    /**
     * Prints that a file cannot be written. Prints nothing if the whole data folder is read-only, because
     * this was already reported at the start.
     */
    static void reportWriteError(Path file, Exception e) {
        if (!isReadOnly) System.err.println(file + " cannot be written: " + e);
    }

    /** Waits until all data of the app is saved. */
    public static void save() {
        SavedValues.flush();
    }

    /**
     * Adds a response to the queue. Responses are delivered between two frames on the drawing thread, and
     * never inside the call that requested them.
     */
    public static void post(Runnable answer) {
        answers.add(answer);
    }

    /** Delivers all waiting responses. Responses that are added meanwhile are delivered in the next frame. */
    public static void drain() {
        if (data == null) return;
        deliver(Network::step);
        for (int waiting = answers.size(); waiting > 0; waiting--) deliver(answers.poll());
        deliver(Downloads::step);
        deliver(Video::step);
    }

    static void deliver(Runnable answer) {
        try {
            answer.run();
        } catch (RuntimeException | LinkageError e) {
            System.err.println("A response could not be processed: " + e);
        }
    }

    /** Creates a thread for work that would delay the frames. */
    static ExecutorService worker(String name) {
        return Executors.newSingleThreadExecutor(work -> {
            Thread thread = new Thread(work, name);
            thread.setDaemon(true);
            return thread;
        });
    }

    /**
     * Returns whether background work is done. If the program has no window, always returns true, and the
     * caller then waits for the work. This makes the output of scripts repeatable.
     */
    static boolean isDone(Future<?> work) {
        return !window || work.isDone();
    }

    /** Waits until background work is done, and returns its result. */
    static <T> T result(Future<T> work) {
        try {
            return work.get();
        } catch (ExecutionException | InterruptedException e) {
            throw new IllegalStateException(e);
        }
    }

    public static boolean hasWindow() {
        return window;
    }

    /** Returns the values that are saved in the file with this name in the data folder. */
    public static synchronized SavedValues store(String name) {
        return stores.computeIfAbsent(name, n -> new SavedValues(data.resolve(n + ".json")));
    }

    /** Returns a setting of the device, for example its language or the size of its screen. */
    public static <T> T setting(String name, T fallback) {
        return SavedValues.as(store("settings").get(name, fallback), changed.opt(name));
    }

    /** Changes settings until the end of the run. Returns false if the text is not a JSON object. */
    public static boolean changeSettings(String json) {
        try {
            JSONObject latest = Json.parse(json);
            for (String name : changed.keySet()) if (latest.isNull(name)) latest.put(name, changed.opt(name));
            changed = latest;
            return true;
        } catch (JSONException e) {
            return false;
        }
    }

    public static Path data() {
        return data;
    }

    /** Returns the folder of the app's own book. The app must not change files in this folder. */
    public static Path packaged() {
        return data.resolve("package");
    }

    /** Returns the folder in which the app may write. */
    public static Path files() {
        return data.resolve("files");
    }

    /**
     * Returns the path of a file inside a folder. Returns null if the file would be outside of this folder.
     * This can happen with names that contain "..", and with absolute names.
     */
    public static Path below(Path folder, String name) {
        try {
            Path path = folder.resolve(name).normalize();
            if (!path.startsWith(folder) || path.equals(folder)) return null;
            // Checks the real path too, because a symbolic link may lead out of the folder.
            Path real = path;
            while (!Files.exists(real)) real = real.getParent();
            return !Files.exists(folder) || real.toRealPath().startsWith(folder.toRealPath()) ? path : null;
        } catch (IOException | RuntimeException e) {
            return null;
        }
    }

    /**
     * Returns the path of a file that the app wants to read, or null if this is not allowed. An absolute name
     * can refer to any file in the data folder. A relative name refers to a file that the app has written.
     */
    public static Path readable(String name) {
        // The folder files/ can be a link to another disk, so its files are not always below the data folder.
        Path written = below(files(), name);
        return written == null && name.startsWith("/") ? below(data, name) : written;
    }

    /**
     * Returns the path of a sound or video, or null if it does not exist. A relative name is first searched
     * in the folder of the open book, and then in the folder of the app's own book.
     */
    public static Path findMedia(String name) {
        Path book = Path.of(PMHelper.nativeGetResourcePath());
        for (Path folder : name.startsWith("/") ? List.of(book, files(), data) : List.of(book, packaged())) {
            Path file = folder.isAbsolute() ? below(folder, name) : null;
            if (file != null && Files.isRegularFile(file)) return file;
        }
        return null;
    }

    /**
     * Locks a part of a file. Returns false if another program has locked this part. If the drive does not
     * support locks, returns true, because the program could not save anything on some network drives otherwise.
     */
    static boolean tryLock(FileChannel file, long position, long size) {
        try {
            return file.tryLock(position, size, false) != null;
        } catch (IOException e) {
            return true;
        }
    }

    /** Locks a file. Waits while another program has locked it. */
    static void lock(FileChannel file) throws IOException {
        if (!tryLock(file, 0, Long.MAX_VALUE)) file.lock();
    }

    /** Copies a file and creates missing folders. Returns whether the copy exists. */
    public static boolean copy(Path from, Path to) {
        if (!Files.isRegularFile(from)) return false;
        try {
            Files.createDirectories(to.getParent());
            Files.copy(from, to, StandardCopyOption.REPLACE_EXISTING);
            return true;
        } catch (IOException e) {
            reportWriteError(to, e);
            return false;
        }
    }

    /** Deletes a file, or a folder with its content. */
    public static void delete(Path path) throws IOException {
        if (!Files.exists(path)) return;
        try (Stream<Path> all = Files.walk(path)) {
            // The content of a folder must be deleted before the folder.
            for (Path file : (Iterable<Path>) all.sorted(Comparator.reverseOrder())::iterator) Files.delete(file);
        }
    }

    /**
     * Removes a file or folder in a single step. If the app ends during the removal, no incomplete folder
     * remains.
     */
    public static void remove(Path path) throws IOException {
        deleteRemovedFiles();
        if (Files.exists(path)) Files.move(path, removed(), StandardCopyOption.ATOMIC_MOVE);
        deleteRemovedFiles();
    }

    private static Path removed() {
        return files().resolve(".removed");
    }

    private static void deleteRemovedFiles() {
        try {
            delete(removed());
        } catch (IOException e) {
            System.err.println(removed() + " cannot be deleted: " + e);
        }
    }

    /**
     * Returns whether the disk has enough space for `bytes` more bytes. The setting "space" can limit the
     * free space to a number of megabytes.
     */
    static boolean hasSpace(Path folder, long bytes) {
        // Files.getFileStore would fail in some containers, because it needs the mount point of the folder.
        return bytes <= Math.min(folder.toFile().getUsableSpace(), setting("space", Float.MAX_VALUE) * 1e6);
    }

    static void requireSpace(Path folder, long bytes) throws IOException {
        if (!hasSpace(folder, bytes)) throw new IOException("there is not enough free space on the disk for " + bytes
                + " bytes");
    }
}
