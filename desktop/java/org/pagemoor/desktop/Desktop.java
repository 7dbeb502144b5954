package org.pagemoor.desktop;

import java.io.IOException;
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
import org.json.JSONObject;
import org.pagemoor.lib.PMHelper;

/** The device that the app believes it runs on: a folder of data, settings, and answers that come later. */
public final class Desktop {
    static {
        System.load(System.getProperty("pagemoor.library"));
    }

    private static final Queue<Runnable> answers = new ConcurrentLinkedQueue<>();
    private static Path data;
    private static boolean window;
    private static boolean keepsNothing;
    private static final Map<String, Store> stores = new HashMap<>();
    /** Settings that hold for this run alone. Replaced, never changed: other threads read them. */
    private static volatile JSONObject changed = new JSONObject();

    private Desktop() {}

    /** Begins afresh with another folder of data. Answers that wait are dropped. */
    public static void open(String folder, boolean hasWindow) {
        if (data != null) {
            Network.clear();
            Downloads.clear();
        }
        data = Path.of(folder);
        window = hasWindow;
        answers.clear();
        keepsNothing = !Files.isWritable(data);
        if (keepsNothing) System.err.println("Nothing will be kept: " + data + " cannot be written. A copy of it elsewhere can");
        try {
            Files.createDirectories(files());
        } catch (IOException e) {
            tellUnwritten(files(), e);
        }
        finishRemoval();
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
        post(Billing::tellWhatWasMissed);
    }

    /** Of a folder that cannot be written at all, as on a locked memory stick, one line tells at the start. */
    static void tellUnwritten(Path file, IOException e) {
        if (!keepsNothing) System.err.println(file + " cannot be written: " + e);
    }

    /** Waits until all that the app remembers is written. */
    public static void save() {
        Store.flush();
    }

    /** Answers go out between two frames, on the thread that draws them, and never inside the call that asked. */
    public static void post(Runnable answer) {
        answers.add(answer);
    }

    /** Delivers what waits now; what comes up meanwhile waits for the next frame. */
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
            System.err.println("An answer was lost: " + e);
        }
    }

    /** A thread for work that would hold up the picture. */
    static ExecutorService worker(String name) {
        return Executors.newSingleThreadExecutor(work -> {
            Thread thread = new Thread(work, name);
            thread.setDaemon(true);
            return thread;
        });
    }

    /** Without a window work counts as done, for whoever wants its result waits: a script sees the same every time. */
    static boolean isDone(Future<?> work) {
        return !window || work.isDone();
    }

    /** Waits for it. */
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

    /** Values that outlive the run, in a file of that name. */
    public static synchronized Store store(String name) {
        return stores.computeIfAbsent(name, n -> new Store(data.resolve(n + ".json")));
    }

    /** What the maker of the data folder decides: language, location, screen size and the like. */
    public static <T> T setting(String name, T fallback) {
        return Store.as(store("settings").get(name, fallback), changed.opt(name));
    }

    /** Until the end of the run. False for a text that is no JSON object. */
    public static boolean changeSettings(String json) {
        try {
            JSONObject latest = new JSONObject(json);
            changed.members().forEach(latest.members()::putIfAbsent);
            changed = latest;
            return true;
        } catch (IllegalArgumentException e) {
            return false;
        }
    }

    public static Path data() {
        return data;
    }

    /** The app's own book, which is only read. */
    public static Path packaged() {
        return data.resolve("package");
    }

    /** Where the app may write. */
    public static Path files() {
        return data.resolve("files");
    }

    /** The path of a name below a folder, or null for one that would lead out of it. Absolute names must be below it. */
    public static Path below(Path folder, String name) {
        try {
            Path path = folder.resolve(name).normalize();
            if (!path.startsWith(folder) || path.equals(folder)) return null;
            // A link on the way may lead elsewhere.
            Path real = path;
            while (!Files.exists(real)) real = real.getParent();
            return !Files.exists(folder) || real.toRealPath().startsWith(folder.toRealPath()) ? path : null;
        } catch (IOException | RuntimeException e) {
            return null;
        }
    }

    /** The path of a file that the app names to read it, or null: only an absolute name can mean the app's own. */
    public static Path readable(String name) {
        return below(name.startsWith("/") ? data : files(), name);
    }

    /** A sound or a video: an absolute path, or a name in the open book or in the app's own. Null when there is no such file. */
    public static Path findMedia(String name) {
        Path book = Path.of(PMHelper.nativeGetResourcePath());
        for (Path folder : List.of(book, name.startsWith("/") ? data : packaged())) {
            Path file = folder.isAbsolute() ? below(folder, name) : null;
            if (file != null && Files.isRegularFile(file)) return file;
        }
        return null;
    }

    /** Makes the folders on the way. Answers whether the copy is there. */
    public static boolean copy(Path from, Path to) {
        if (!Files.isRegularFile(from)) return false;
        try {
            Files.createDirectories(to.getParent());
            Files.copy(from, to, StandardCopyOption.REPLACE_EXISTING);
            return true;
        } catch (IOException e) {
            tellUnwritten(to, e);
            return false;
        }
    }

    /** A folder with all that is in it. */
    public static void delete(Path path) throws IOException {
        if (!Files.exists(path)) return;
        try (Stream<Path> all = Files.walk(path)) {
            // What lies in a folder goes before the folder.
            for (Path file : (Iterable<Path>) all.sorted(Comparator.reverseOrder())::iterator) Files.delete(file);
        }
    }

    /** All at once, so that nobody takes what is left for the whole when the app ends meanwhile. */
    public static void remove(Path path) throws IOException {
        finishRemoval();
        if (Files.exists(path)) Files.move(path, removed(), StandardCopyOption.ATOMIC_MOVE);
        finishRemoval();
    }

    private static Path removed() {
        return files().resolve(".removed");
    }

    private static void finishRemoval() {
        try {
            delete(removed());
        } catch (IOException e) {
            System.err.println(removed() + " cannot be deleted: " + e);
        }
    }

    /** The setting "space" makes the disk smaller: so many megabytes are free, whatever is written. */
    static boolean hasSpace(Path folder, long bytes) throws IOException {
        return bytes <= Math.min(Files.getFileStore(folder).getUsableSpace(), setting("space", Float.MAX_VALUE) * 1e6);
    }

    static void needSpace(Path folder, long bytes) throws IOException {
        if (!hasSpace(folder, bytes)) throw new IOException("the disk has no room for " + bytes + " bytes");
    }
}
