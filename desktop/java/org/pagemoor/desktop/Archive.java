package org.pagemoor.desktop;

import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.nio.channels.FileChannel;
import java.nio.charset.Charset;
import java.nio.file.FileVisitOption;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.StandardOpenOption;
import java.time.LocalDateTime;
import java.util.List;
import java.util.stream.Stream;
import java.util.zip.CRC32;
import java.util.zip.CheckedInputStream;
import java.util.zip.ZipEntry;
import java.util.zip.ZipException;
import java.util.zip.ZipFile;
import java.util.zip.ZipOutputStream;

/** Functions for the packages of titles, which are zip archives. */
final class Archive {
    private Archive() {}

    /**
     * Packs a folder into an archive. The same files always produce the same archive, so that an interrupted
     * download can be continued later.
     */
    static void pack(Path folder, Path archive) throws IOException {
        Files.createDirectories(archive.getParent());
        try (FileChannel lockFile = FileChannel.open(archive.resolveSibling(".lock"), StandardOpenOption.CREATE,
                StandardOpenOption.WRITE)) {
            Desktop.lock(lockFile); // another program may pack the same folder
            Path beside = archive.resolveSibling(archive.getFileName() + ".new");
            write(folder, beside);
            Files.move(beside, archive, StandardCopyOption.ATOMIC_MOVE);
        }
    }

    private static void write(Path folder, Path archive) throws IOException {
        try (Stream<Path> all = Files.walk(folder, FileVisitOption.FOLLOW_LINKS);
                ZipOutputStream to = new ZipOutputStream(Files.newOutputStream(archive))) {
            // The files are not compressed, because images and sounds are already compressed.
            to.setMethod(ZipOutputStream.STORED);
            for (Path file : (Iterable<Path>) all.filter(Files::isRegularFile).sorted()::iterator) {
                ZipEntry entry = new ZipEntry(folder.relativize(file).toString());
                entry.setTimeLocal(LocalDateTime.of(2000, 1, 1, 0, 0));
                entry.setSize(Files.size(file));
                entry.setCrc(sum(file));
                to.putNextEntry(entry);
                Files.copy(file, to);
            }
        }
    }

    private static ZipFile open(Path archive) throws IOException {
        try {
            return new ZipFile(archive.toFile());
        } catch (ZipException e) {
            // Windows stores file names with accents in this encoding.
            return new ZipFile(archive.toFile(), Charset.forName("IBM850"));
        }
    }

    /**
     * Returns whether a package contains a file whose name begins with the given text. The package can be an
     * archive or a folder.
     */
    static boolean holds(Path archive, String start) throws IOException {
        if (Files.isDirectory(archive)) return Files.exists(archive.resolve(start));
        try (ZipFile zip = open(archive)) {
            return zip.stream().anyMatch(entry -> !entry.isDirectory() && entry.getName().startsWith(start));
        } catch (ZipException e) {
            return true; // a damaged archive is reported when it is downloaded
        }
    }

    /**
     * Returns the name of a file that is outside of the folder "assets/", or null if there is none. Books
     * cannot use such a file. Files that operating systems and archive programs create automatically are
     * ignored.
     */
    static String findMisplacedFile(Path archive) throws IOException {
        if (Files.isDirectory(archive))
            try (Stream<Path> all = Files.list(archive)) {
                return findMisplacedFile(all.map(path -> path.getFileName().toString()));
            }
        try (ZipFile zip = open(archive)) {
            return findMisplacedFile(zip.stream().filter(entry -> !entry.isDirectory()).map(ZipEntry::getName));
        } catch (ZipException e) {
            return null; // a damaged archive is reported when it is downloaded
        }
    }

    private static String findMisplacedFile(Stream<String> names) {
        String harmless = "(assets|META-INF|__MACOSX|(.*/)?([.][^/]*|Thumbs[.]db|desktop[.]ini))/.*";
        return names.filter(name -> !(name + "/").matches(harmless)).findFirst().orElse(null);
    }

    /** Returns a checksum of the file content. */
    static long sum(Path file) throws IOException {
        CRC32 sum = new CRC32();
        try (InputStream content = new CheckedInputStream(Files.newInputStream(file), sum)) {
            content.transferTo(OutputStream.nullOutputStream());
        }
        return sum.getValue();
    }

    /**
     * Unpacks an archive into a folder. If the archive is damaged or contains an invalid path, the folder
     * remains unchanged.
     */
    static void unpack(Path archive, Path folder) throws IOException {
        Path beside = archive.resolveSibling(archive.getFileName() + ".new");
        Desktop.delete(beside);
        try (ZipFile zip = open(archive)) {
            List<? extends ZipEntry> entries = zip.stream().filter(entry -> !entry.isDirectory()).toList();
            Desktop.requireSpace(archive.getParent(), entries.stream().mapToLong(ZipEntry::getSize).sum());
            for (ZipEntry entry : entries) {
                Path file = Desktop.below(beside, entry.getName());
                if (file == null || Desktop.below(folder, entry.getName()) == null)
                    throw new IOException("the archive contains a file that would be unpacked outside of its folder: "
                            + entry.getName());
                Files.createDirectories(file.getParent());
                extract(zip, entry, file);
            }
            moveFiles(beside, folder);
        } finally {
            Desktop.delete(beside);
        }
    }

    private static void extract(ZipFile zip, ZipEntry entry, Path file) throws IOException {
        CRC32 sum = new CRC32();
        long left = entry.getSize();
        try (InputStream from = new CheckedInputStream(zip.getInputStream(entry), sum);
                OutputStream to = Files.newOutputStream(file)) {
            byte[] piece = new byte[1 << 16];
            // The loop ends if the archive contains more data than it declares.
            for (int read; left >= 0 && (read = from.read(piece)) >= 0; left -= read) to.write(piece, 0, read);
        }
        if (left != 0 || sum.getValue() != entry.getCrc()) throw new ZipException(entry.getName() + " is damaged");
    }

    static void moveFiles(Path from, Path to) throws IOException {
        try (Stream<Path> all = Files.walk(from)) {
            for (Path file : (Iterable<Path>) all.filter(Files::isRegularFile)::iterator) {
                Path target = to.resolve(from.relativize(file));
                Files.createDirectories(target.getParent());
                Files.move(file, target, StandardCopyOption.REPLACE_EXISTING);
            }
        }
    }
}
