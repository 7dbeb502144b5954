package org.pagemoor.desktop;

import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.nio.channels.FileChannel;
import java.nio.file.DirectoryStream;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.StandardOpenOption;
import java.util.List;
import java.util.stream.Stream;

/**
 * The download of one file from the store to the device. Incomplete data is stored next to the target file,
 * under a name that contains the version of the file. The next download of the same version continues with
 * this data.
 */
final class Transfer {
    enum Stage { WAITING, BEGUN, MOVING, DONE }

    /**
     * The name of the folder for a title that is completely unpacked. To install the title, its files only
     * have to be moved out of this folder.
     */
    private static final String WHOLE = "unpacked.whole";

    private final String file;
    private final String destination;
    private final int version;
    private final boolean last;
    private final boolean alone;
    private final byte[] piece;
    private Path target;
    private Path part;
    private FileChannel claim;
    private InputStream from;
    private OutputStream to;
    private long size;
    private long received;

    /**
     * `last` must be true for the last package of a title. The title is installed after this package. If
     * `alone` is true, the incomplete downloads of other titles can be deleted to gain space.
     */
    Transfer(String file, String destination, int version, boolean last, boolean alone, int pieceSize) {
        this.file = file;
        this.destination = destination;
        this.version = version;
        this.last = last;
        this.alone = alone;
        this.piece = new byte[pieceSize];
    }

    static boolean isPackage(String file) {
        return file.contains(".obb");
    }

    long size() {
        return size;
    }

    long received() {
        return received;
    }

    /**
     * Performs the next step of the download. Returns the stage that the download has reached. If the step
     * fails, the incomplete data of this download is deleted.
     */
    Stage advance() throws IOException {
        try {
            if (from == null) return begin();
            return received < size ? move() : install();
        } catch (IOException | RuntimeException e) {
            try {
                if (part != null) Files.deleteIfExists(part);
                if (part != null && isPackage(file)) deletePackages();
            } finally {
                stop(); // releases the lock, so it must be called after the data is deleted
            }
            throw e;
        }
    }

    private Stage begin() throws IOException {
        Path source = Catalogue.find(file);
        target = Desktop.below(Desktop.files(), destination);
        if (source == null) throw new IOException("the file does not exist in the store");
        if (target == null) throw new IOException("the file would be saved outside of the app's folder: "
                + destination);
        claim = claim(isPackage(file) ? target.getParent() : target);
        if (claim == null) return Stage.WAITING;
        Files.createDirectories(target.getParent());
        part = target.resolveSibling(target.getFileName() + "." + Catalogue.edition(source) + ".part");
        size = Files.size(source);
        received = Files.exists(part) ? Files.size(part) : 0;
        // The archive and its unpacked files need space at the same time.
        if (alone && !Desktop.hasSpace(target.getParent(), 2 * size - received)) deleteOtherPackages();
        Desktop.requireSpace(target.getParent(), size - received);
        to = Files.newOutputStream(part, StandardOpenOption.CREATE, StandardOpenOption.APPEND);
        from = Files.newInputStream(source);
        from.skipNBytes(received);
        return Stage.BEGUN;
    }

    private Stage move() throws IOException {
        int length = from.readNBytes(piece, 0, piece.length);
        if (length == 0) throw new IOException("the file has become shorter during the download");
        to.write(piece, 0, length);
        received += length;
        return Stage.MOVING;
    }

    private Stage install() throws IOException {
        from.close();
        to.close();
        if (isPackage(file)) installPackage();
        else Files.move(part, target, StandardCopyOption.REPLACE_EXISTING);
        claim.close();
        return Stage.DONE;
    }

    /**
     * Locks a file, or the folder of a title, so that no other program downloads it at the same time. The
     * lock is released when the channel is closed or the program ends. Returns null if another program has
     * the lock.
     */
    private static FileChannel claim(Path place) throws IOException {
        FileChannel claims = FileChannel.open(Desktop.files().resolve(".claims"), StandardOpenOption.CREATE,
                StandardOpenOption.WRITE);
        // Each path locks a different byte of the lock file, so several paths can be locked at the same time.
        int number = Desktop.files().relativize(place).hashCode() & Integer.MAX_VALUE;
        if (Desktop.tryLock(claims, number, 1)) return claims;
        claims.close();
        return null;
    }

    /**
     * Unpacks a package. The title is only installed when all of its packages are unpacked. Until then,
     * readers can use the old version.
     */
    private void installPackage() throws IOException {
        Path waiting = target.resolveSibling("unpacked.obb." + version + ".part");
        Archive.unpack(part, waiting);
        if (!last) return;
        Path whole = target.resolveSibling(WHOLE);
        Desktop.delete(whole); // left over from a failed installation
        Files.move(waiting, whole, StandardCopyOption.ATOMIC_MOVE);
        moveToTarget(whole);
        deletePackages();
    }

    private static void moveToTarget(Path whole) throws IOException {
        Archive.moveFiles(whole, whole.getParent());
        Desktop.delete(whole);
    }

    /**
     * Completes installations that were interrupted because the app has ended. Otherwise a title would
     * contain both old and new files.
     */
    static void finishInstallations() {
        try {
            for (Path whole : find(WHOLE))
                try (FileChannel claim = claim(whole.getParent())) {
                    if (claim != null) moveToTarget(whole);
                }
        } catch (IOException e) {
            System.err.println("The installation of a title could not be completed: " + e);
        }
    }

    private void deletePackages() throws IOException {
        try (DirectoryStream<Path> packages = Files.newDirectoryStream(target.getParent(), "*.obb.*.part*")) {
            for (Path each : packages) Desktop.delete(each);
        }
    }

    private void deleteOtherPackages() throws IOException {
        for (Path each : find(".*\\.obb\\..*\\.part.*"))
            if (!each.startsWith(target.getParent())) Desktop.delete(each);
    }

    /** Returns all files and folders in the app's folder whose name matches a regular expression. */
    private static List<Path> find(String name) throws IOException {
        if (!Files.exists(Desktop.files())) return List.of();
        try (Stream<Path> all = Files.walk(Desktop.files(), 4)) {
            return all.filter(path -> path.getFileName().toString().matches(name)).toList();
        }
    }

    /** Stops the download. Data that has already arrived is kept for the next attempt. */
    void stop() {
        try {
            if (from != null) from.close();
            if (to != null) to.close();
            if (claim != null) claim.close();
        } catch (IOException e) {
            System.err.println(part + " could not be closed, and may be incomplete: " + e.getMessage());
        }
    }
}
