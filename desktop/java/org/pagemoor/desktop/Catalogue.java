package org.pagemoor.desktop;

import java.io.IOException;
import java.nio.charset.CharacterCodingException;
import java.nio.file.FileVisitOption;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.ArrayList;
import java.util.Collection;
import java.util.LinkedHashMap;
import java.util.List;
import java.util.Map;
import java.util.Set;
import java.util.concurrent.ConcurrentHashMap;
import java.util.stream.Stream;
import org.json.JSONArray;
import org.json.JSONException;
import org.json.JSONObject;

/**
 * The data of the store's servers. The folder "catalogue" contains the responses of the servers. Its
 * subfolder "bucket" contains the files that readers can download.
 */
public final class Catalogue {
    /** A file in a folder of the bucket. The C++ code of the app reads these fields by their names. */
    public static final class Listed {
        public final String m_name;
        public final long m_size;
        public final String m_etag;

        private Listed(String name, Path file) throws IOException {
            m_name = name;
            m_size = Files.size(file);
            m_etag = edition(file);
        }
    }

    /** The path of the list of titles that the app has requested last. */
    private static volatile String currentListPath = "";
    private static final Set<String> told = ConcurrentHashMap.newKeySet();

    private Catalogue() {}

    /**
     * Returns the list of titles for a country and a language. Returns `fallback` if the store has no list.
     */
    public static String products(String fallback, String location, String language) {
        currentListPath = "products/" + location + "_" + language + ".json";
        return reply(fallback, currentListPath, "products/default.json");
    }

    /** Returns the description of a title. `name` is the path of the file that contains the description. */
    public static String details(String fallback, String productId, String name) {
        String details = reply(fallback, name);
        Path file = catalogue().resolve(name);
        if (details.equals(fallback)) {
            tell("The description of a title cannot be read. The store expects the file " + file);
            return details;
        }
        try {
            String id = content(details).optString("productId", "");
            if (!id.equals(productId)) tell("The store shows neither the description nor the price of the title \""
                    + productId + "\", because the \"productId\" in " + file + " is \"" + id + "\". Enter \""
                    + productId + "\"");
        } catch (JSONException e) {
            // Invalid JSON is reported separately.
        }
        return details;
    }

    private static Path catalogue() {
        return Desktop.data().resolve("catalogue");
    }

    private static Path bucket() {
        return catalogue().resolve("bucket");
    }

    /** Returns the content of the first file that exists. Returns `fallback` if none of the files exists. */
    private static String reply(String fallback, String... names) {
        for (String name : names) {
            Path file = Desktop.below(catalogue(), name);
            if (file == null || !Files.isRegularFile(file)) continue;
            try {
                String reply = Files.readString(file);
                String mistake = Json.describeMistake(reply);
                if (mistake != null) tell(file + " cannot be read: " + mistake);
                return reply;
            } catch (CharacterCodingException e) {
                tell(file + " cannot be read, because it is not encoded as UTF-8. Save the file with this encoding");
            } catch (IOException e) {
                tell(file + " cannot be read: " + e);
            }
        }
        return fallback;
    }

    /** Returns the member "content" of a response. Returns an empty object if the member is missing. */
    private static JSONObject content(String reply) throws JSONException {
        Object content = Json.parse(reply).opt("content");
        // Some servers return the content as text.
        if (content instanceof String text) return Json.parse(text);
        return content instanceof JSONObject object ? object : new JSONObject();
    }

    /** Prints a mistake in the data of the store. Each mistake is printed only once. */
    private static void tell(String slip) {
        if (told.add(slip)) System.err.println(slip);
    }

    /**
     * Returns the path of a file in the folder `catalogue/bucket/`, or null if the file does not exist. If the file
     * is a package that is stored as a folder, packs the folder first.
     */
    static Path find(String name) throws IOException {
        Path path = Desktop.below(bucket(), name);
        return path == null || Files.isRegularFile(path) ? path : packed(path);
    }

    /**
     * Returns the archive of a package that is stored as a folder. The folder is packed again if it has
     * changed. Returns null if the folder is not a package.
     */
    private static synchronized Path packed(Path folder) throws IOException {
        if (!folder.toString().endsWith(".obb") || !Files.isDirectory(folder)) return null;
        Path archive = catalogue().resolve("packed").resolve(bucket().relativize(folder));
        // The dates of the files are compared with their previous dates and not with the date of the archive,
        // because a file can be replaced by an older one.
        Path list = archive.resolveSibling(archive.getFileName() + ".files");
        String files = describeFiles(folder);
        if (!Files.exists(archive) || !Files.exists(list) || !Files.readString(list).equals(files)) {
            Archive.pack(folder, archive);
            Files.writeString(list, files);
        }
        return archive;
    }

    /** Returns the names, dates and sizes of all files in a folder. Fails if the folder contains a broken link. */
    private static String describeFiles(Path folder) throws IOException {
        StringBuilder files = new StringBuilder();
        try (Stream<Path> all = Files.walk(folder, FileVisitOption.FOLLOW_LINKS)) {
            for (Path file : (Iterable<Path>) all.filter(path -> !Files.isDirectory(path)).sorted()::iterator)
                files.append(folder.relativize(file) + " " + Files.getLastModifiedTime(file) + " " + Files.size(file)
                        + "\n");
        }
        return files.toString();
    }

    /** Returns a text that changes when the content of the file changes. */
    static String edition(Path file) throws IOException {
        return Long.toHexString(Archive.sum(file));
    }

    /**
     * Returns all files in a folder of the bucket, with their full names. Returns null if the folder does not
     * exist or may not be downloaded.
     */
    public static Listed[] list(String name) {
        Path folder = Desktop.below(bucket(), name);
        if (isPurchaseMissing(name) || name.contains("/obb/") && !hasCompletePackages(name)) return null;
        if (folder == null || !Files.isDirectory(folder)) return null;
        String start = name.endsWith("/") ? name : name + "/";
        try (Stream<Path> all = Files.list(folder)) {
            List<Listed> listed = new ArrayList<>();
            for (Path path : (Iterable<Path>) all.sorted()::iterator) {
                String file = start + path.getFileName();
                Path content = find(file);
                if (content != null) listed.add(new Listed(file, content));
            }
            return listed.toArray(Listed[]::new);
        } catch (IOException e) {
            System.err.println(folder + " cannot be listed: " + e);
            return null;
        }
    }

    /**
     * Returns whether the packages in a folder contain a complete title or a complete update. If not, prints
     * the reason.
     */
    private static boolean hasCompletePackages(String name) {
        Path folder = Desktop.below(bucket(), name);
        if (folder == null) return false;
        String needed = name.contains("/patch") ? "assets/" : "assets/book.plist";
        try (Stream<Path> all = Files.list(folder)) {
            List<Path> packages = all.filter(path -> Transfer.isPackage(path.getFileName().toString())).toList();
            for (Path each : packages) {
                String stray = Archive.findMisplacedFile(each);
                if (stray == null) continue;
                tell("A title cannot be downloaded, because " + stray
                        + " is outside of the folder assets/ in this package: " + each);
                return false;
            }
            for (Path each : packages) if (Archive.holds(each, needed)) return true;
            tell("A title cannot be downloaded, because " + needed + " is missing in its packages: " + folder
                    + (hasBrokenLink(folder) ? ". This folder contains broken links. Copy the store again with cp -rL"
                            : ""));
        } catch (IOException e) {
            tell("A title or an update cannot be downloaded, because its packages cannot be read: " + folder);
        }
        return false;
    }

    private static boolean hasBrokenLink(Path folder) throws IOException {
        try (Stream<Path> all = Files.walk(folder)) {
            return all.anyMatch(path -> !Files.exists(path));
        }
    }

    /**
     * Returns whether all titles that are sold under this id can be downloaded. If not, the purchase is
     * refused, because readers would otherwise pay for missing files.
     */
    static boolean canDeliver(String sku) {
        Stream<JSONObject> sold = isCollection(sku) ? missing() : titles().stream().filter(title -> id(title).equals(sku));
        return sold.allMatch(title -> hasCompletePackages(title.optString("bundleName", "") + "/Resources/"
                + title.optString("resourcesVersion", "") + "/obb/full"));
    }

    /**
     * Returns whether the reader must buy a title before its files can be downloaded. The price is taken from
     * the list of titles that the app has requested last. If this list does not contain the title, the other
     * lists are searched. If no price is found, the price in "prices.json" counts.
     *
     * Updates never need a purchase. The app requests them only for titles on the device, and such a title may
     * have been free when the reader downloaded it.
     */
    static boolean isPurchaseMissing(String name) {
        Path path = Desktop.below(bucket(), name);
        if (path == null || !name.contains("/obb/")) return false;
        path = bucket().relativize(path);
        if ((path + "/").contains("/obb/patch/")) return false;
        String bundle = path.getName(0).toString();
        return lists().stream()
                .map(list -> read(list).stream().filter(title -> title.optString("bundleName", "").equals(bundle)).toList())
                .filter(titles -> !titles.isEmpty()).findFirst().orElse(List.of()).stream()
                .anyMatch(title -> !title.isNull("isInAppPurchase") && !Billing.isOwned(id(title))
                        && isSold(title));
    }

    /**
     * Returns whether a title has a price. If the price is missing in the list of titles, the price in
     * "prices.json" counts.
     */
    private static boolean isSold(JSONObject title) {
        if (price(title) > 0) return true;
        if (price(id(title)) <= 0) return false;
        tell("The title \"" + id(title) + "\" has two different prices: the \"price\" in the list of titles is \""
                + title.optString("price", "")
                + "\", but the price in prices.json is " + price(id(title)) + ". The price in prices.json counts");
        return true;
    }

    /**
     * Returns all titles of all lists. If a title is in several lists, the list that was requested last has
     * priority.
     */
    private static Collection<JSONObject> titles() {
        Map<String, JSONObject> titles = new LinkedHashMap<>();
        for (String name : lists()) for (JSONObject title : read(name)) titles.putIfAbsent(id(title), title);
        return titles.values();
    }

    /**
     * Returns the titles of a list. If two titles have the same id, only the first is returned. If the list
     * cannot be read, the result is empty.
     */
    private static List<JSONObject> read(String... names) {
        try {
            if (!(content(reply("{}", names)).opt("list") instanceof JSONArray list)) return List.of();
            Map<String, JSONObject> titles = new LinkedHashMap<>();
            for (Object title : Json.elements(list))
                if (title instanceof JSONObject known) titles.putIfAbsent(id(known), known);
            return List.copyOf(titles.values());
        } catch (JSONException e) {
            return List.of();
        }
    }

    /** Returns the paths of all lists of titles, beginning with the list that was requested last. */
    private static List<String> lists() {
        List<String> names = new ArrayList<>(List.of(currentListPath, "products/default.json"));
        try (Stream<Path> files = Files.list(catalogue().resolve("products"))) {
            files.map(file -> "products/" + file.getFileName()).sorted().forEach(names::add);
        } catch (IOException e) {
            // The store has no lists.
        }
        return names;
    }

    private static String id(JSONObject title) {
        return title.optString("inAppId", "");
    }

    private static float price(JSONObject title) {
        try {
            return Float.parseFloat(title.optString("price", "0"));
        } catch (NumberFormatException e) {
            return 0;
        }
    }

    private static boolean isCollection(String sku) {
        return sku.contains(".fullcollection.");
    }

    /**
     * Returns the titles that the reader buys with a collection. These are all available titles in the
     * current list that have a price and that the reader has not bought yet. The result is empty if the id
     * belongs to a single title.
     */
    static List<String> collection(String sku) {
        return isCollection(sku) ? missing().map(Catalogue::id).toList() : List.of();
    }

    /**
     * Returns all available titles in the current list that have a price and that the reader has not bought
     * yet.
     */
    private static Stream<JSONObject> missing() {
        return read(currentListPath, "products/default.json").stream().filter(title -> price(title) > 0
                && title.opt("available") == Boolean.TRUE && !Billing.isOwned(id(title)));
    }

    static boolean hasPrice(String sku) {
        if (price(sku) < 0) tell("The title \"" + sku + "\" cannot be bought, because prices.json contains no price "
                + "for it");
        return price(sku) >= 0;
    }

    /** Returns -1 if the store does not sell this id. */
    public static float price(String sku) {
        return Desktop.store("prices").get(sku, -1f);
    }
}
