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
 * A file on its way from the bucket to the device. Until it is whole it waits beside its place, under a name that tells
 * its edition; a later transfer of the same edition goes on from there.
 */
final class Transfer {
    enum Stage { WAITING, BEGUN, MOVING, DONE }

    /** The folder of a title that only has to be put in its place. */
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
     * A title comes in files of one version, and is put in its place with the last of them. When it comes alone, what
     * came of others gives way to it if there is no room for both.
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

    /** Does the next piece of work, and tells what it was. A failure gives back the room that all of it took. */
    Stage advance() throws IOException {
        try {
            if (from == null) return begin();
            return received < size ? move() : install();
        } catch (IOException | RuntimeException e) {
            try {
                if (part != null) Files.deleteIfExists(part);
                if (part != null && isPackage(file)) deletePackages();
            } finally {
                stop(); // only now another program may begin
            }
            throw e;
        }
    }

    private Stage begin() throws IOException {
        Path source = Catalogue.isWithheld(file) ? null : Catalogue.find(file);
        target = Desktop.below(Desktop.files(), destination);
        if (source == null) throw new IOException("the store does not have it");
        if (target == null) throw new IOException("it does not belong to " + destination);
        claim = claim(isPackage(file) ? target.getParent() : target);
        if (claim == null) return Stage.WAITING;
        Files.createDirectories(target.getParent());
        part = target.resolveSibling(target.getFileName() + "." + Catalogue.edition(source) + ".part");
        size = Files.size(source);
        received = Files.exists(part) ? Files.size(part) : 0;
        // It is unpacked beside itself.
        if (alone && !Desktop.hasSpace(target.getParent(), 2 * size - received)) deleteOtherPackages();
        Desktop.needSpace(target.getParent(), size - received);
        to = Files.newOutputStream(part, StandardOpenOption.CREATE, StandardOpenOption.APPEND);
        from = Files.newInputStream(source);
        from.skipNBytes(received);
        return Stage.BEGUN;
    }

    private Stage move() throws IOException {
        int length = from.readNBytes(piece, 0, piece.length);
        if (length == 0) throw new IOException("it ended too early");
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
     * What a program brings, a file or all of a title, is its own until the channel is closed, or the program ends. Null
     * while another one brings it.
     */
    private static FileChannel claim(Path place) throws IOException {
        FileChannel claims = FileChannel.open(Desktop.files().resolve(".claims"), StandardOpenOption.CREATE,
                StandardOpenOption.WRITE);
        // A byte for each of them.
        int number = Desktop.files().relativize(place).hashCode() & Integer.MAX_VALUE;
        if (claims.tryLock(number, 1, false) != null) return claims;
        claims.close();
        return null;
    }

    /** Until all packages are there, those that came wait beside the edition that can be read. */
    private void installPackage() throws IOException {
        Path waiting = target.resolveSibling("unpacked.obb." + version + ".part");
        Archive.unpack(part, waiting);
        if (!last) return;
        Path whole = target.resolveSibling(WHOLE);
        Desktop.delete(whole); // an earlier one that failed
        Files.move(waiting, whole, StandardCopyOption.ATOMIC_MOVE);
        putInPlace(whole);
        deletePackages();
    }

    private static void putInPlace(Path whole) throws IOException {
        Archive.moveAll(whole, whole.getParent());
        Desktop.delete(whole);
    }

    /** When the app ended in between, a title would be half old and half new. */
    static void finishInstallations() {
        try {
            for (Path whole : find(WHOLE))
                try (FileChannel claim = claim(whole.getParent())) {
                    if (claim != null) putInPlace(whole);
                }
        } catch (IOException e) {
            System.err.println("A title is not whole: " + e);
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

    /** Beside the opened titles. */
    private static List<Path> find(String name) throws IOException {
        if (!Files.exists(Desktop.files())) return List.of();
        try (Stream<Path> all = Files.walk(Desktop.files(), 4)) {
            return all.filter(path -> path.getFileName().toString().matches(name)).toList();
        }
    }

    /** What came so far stays for another one. */
    void stop() {
        try {
            if (from != null) from.close();
            if (to != null) to.close();
            if (claim != null) claim.close();
        } catch (IOException e) {
            System.err.println(part + " is cut short: " + e.getMessage());
        }
    }
}
