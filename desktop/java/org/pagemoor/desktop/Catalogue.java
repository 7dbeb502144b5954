package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.List;
import java.util.stream.Stream;

/** The servers of the store: a folder "catalogue" with replies, and a bucket of files to download. */
public final class Catalogue {
    /** A file as listings tell of it. The library reads the fields by name. */
    public static final class Listed {
        public final String m_name;
        public final long m_size;
        public final String m_etag;

        private Listed(String name, long size) {
            m_name = name;
            m_size = size;
            m_etag = Long.toHexString(size);
        }
    }

    private Catalogue() {}

    /** The first of the replies that is there, or null; nothing comes without a network. */
    public static String reply(String... names) {
        Path folder = Desktop.data().resolve("catalogue");
        for (String name : names) {
            Path file = Desktop.below(folder, name);
            if (file == null || !Files.isRegularFile(file) || !Desktop.isOnline()) continue;
            try {
                return Files.readString(file);
            } catch (IOException e) {
                System.err.println(file + " cannot be read: " + e);
            }
        }
        return null;
    }

    /** Null for what is not in the bucket, and without a network. */
    static Path inBucket(String name) {
        Path path = Desktop.below(Desktop.data().resolve("catalogue/bucket"), name);
        return path != null && Files.exists(path) && Desktop.isOnline() ? path : null;
    }

    /** The files of a folder of the bucket, by their whole names; null when there is no such folder. */
    public static Listed[] list(String folder) {
        Path path = inBucket(folder);
        if (path == null || !Files.isDirectory(path)) return null;
        String start = folder.endsWith("/") ? folder : folder + "/";
        try (Stream<Path> files = Files.list(path)) {
            List<Path> sorted = files.filter(Files::isRegularFile).sorted().toList();
            Listed[] listed = new Listed[sorted.size()];
            for (int i = 0; i < listed.length; i++)
                listed[i] = new Listed(start + sorted.get(i).getFileName(), Files.size(sorted.get(i)));
            return listed;
        } catch (IOException e) {
            return null;
        }
    }

    /** -1 for what the store does not sell. */
    public static float price(String sku) {
        return Desktop.isOnline() ? Desktop.store("prices").get(sku, -1f) : -1;
    }
}
