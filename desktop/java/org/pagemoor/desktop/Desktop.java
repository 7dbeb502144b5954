package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.HashMap;
import java.util.List;
import java.util.Map;
import java.util.Queue;
import java.util.concurrent.ConcurrentLinkedQueue;
import org.pagemoor.lib.PMHelper;
import org.pagemoor.lib.jni.PMNetworkStatusJni;

/** The device that the app believes it runs on: a folder of data, settings, and answers that come later. */
public final class Desktop {
    static {
        System.load(System.getProperty("pagemoor.library"));
    }

    private static final Queue<Runnable> answers = new ConcurrentLinkedQueue<>();
    private static Path data;
    private static boolean window;
    private static final Map<String, Store> stores = new HashMap<>();

    private Desktop() {}

    /** Begins afresh with another folder of data. Answers that wait are dropped. */
    public static void open(String folder, boolean hasWindow) {
        data = Path.of(folder);
        window = hasWindow;
        answers.clear();
        try {
            Files.createDirectories(files());
        } catch (IOException e) {
            System.err.println(files() + " cannot be made: " + e);
        }
        stores.clear();
        Camera.clear();
        Recorder.clear();
        Dialogs.clear();
        Downloads.clear();
        Sounds.clear();
        Video.clear();
        PMHelper.nativeSetApkPath(packaged().toString());
    }

    /** Answers go out between two frames, on the thread that draws them, and never inside the call that asked. */
    public static void post(Runnable answer) {
        answers.add(answer);
    }

    /** Delivers what waits now; what comes up meanwhile waits for the next frame. */
    public static void drain() {
        if (data == null) return;
        PMNetworkStatusJni.check();
        for (int waiting = answers.size(); waiting > 0; waiting--) deliver(answers.poll());
        deliver(Downloads::step);
        deliver(Video::step);
    }

    private static void deliver(Runnable answer) {
        try {
            answer.run();
        } catch (RuntimeException | LinkageError e) {
            System.err.println("An answer was lost: " + e);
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
        return store("settings").get(name, fallback);
    }

    /** The network is there unless the data folder has a file "offline". */
    public static boolean isOnline() {
        return !Files.exists(data.resolve("offline"));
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
            return real.toRealPath().startsWith(folder.toRealPath()) || !Files.exists(folder) ? path : null;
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
            System.err.println(to + " cannot be written: " + e);
            return false;
        }
    }
}
