package org.pagemoor.desktop;

import java.security.GeneralSecurityException;
import java.security.SecureRandom;
import java.util.HexFormat;
import java.util.Locale;
import java.util.stream.Collectors;
import javax.crypto.SecretKeyFactory;
import javax.crypto.spec.PBEKeySpec;
import org.json.JSONArray;
import org.json.JSONObject;

/** The accounts of readers. Passwords are only stored as salted hashes. */
public final class Accounts {
    private Accounts() {}

    private static String key(String email) {
        return email.toLowerCase(Locale.ROOT);
    }

    /**
     * Returns whether a text is an e-mail address. An "@" alone is not enough, because user names can contain
     * it too.
     */
    public static boolean isEmail(String text) {
        return text.matches("[^@\\s]+@[^@\\s]+\\.[^@\\s]+");
    }

    public static boolean exists(String email) {
        return Desktop.store("accounts").contains(key(email));
    }

    public static boolean matches(String email, String password) {
        JSONObject account = Desktop.store("accounts").get(key(email), new JSONObject());
        String hash = account.optString("hash", "");
        return !hash.isEmpty() && hash.equals(hash(password, account.optString("salt", "")));
    }

    /**
     * Creates an account. Returns false if the e-mail address is invalid or belongs to another reader. If the
     * account already exists with the same password, returns true, because the app may have missed the first
     * response.
     */
    public static boolean register(String email, String password) {
        if (exists(email)) return matches(email, password);
        if (!isEmail(email)) return false;
        setPassword(email, password);
        return true;
    }

    /** Changes the password of an account. Returns false if the old password is wrong. */
    public static boolean changePassword(String email, String old, String next) {
        // The new password is already set if the app has missed the first response and sends its request
        // again.
        if (matches(email, next)) return true;
        if (!matches(email, old)) return false;
        setPassword(email, next);
        return true;
    }

    /** Returns the in-app ids of all titles that belong to the account, each followed by a ";". */
    public static String titles(String email) {
        JSONArray ids = Desktop.store("accounts").get(key(email), new JSONObject()).optJSONArray("titles");
        return ids == null ? "" : Json.elements(ids).stream().map(id -> id + ";").collect(Collectors.joining());
    }

    /** Changes the password of an account. Creates the account if it does not exist. */
    private static void setPassword(String email, String password) {
        byte[] salt = new byte[16];
        new SecureRandom().nextBytes(salt);
        JSONObject old = Desktop.store("accounts").get(key(email), new JSONObject());
        JSONObject account = new JSONObject();
        for (String name : old.keySet()) Json.put(account, name, old.opt(name));
        Json.put(account, "salt", HexFormat.of().formatHex(salt));
        Json.put(account, "hash", hash(password, HexFormat.of().formatHex(salt)));
        Desktop.store("accounts").set(key(email), account);
    }

    private static String hash(String password, String salt) {
        try {
            PBEKeySpec spec = new PBEKeySpec(password.toCharArray(), HexFormat.of().parseHex(salt), 20_000, 256);
            byte[] hash = SecretKeyFactory.getInstance("PBKDF2WithHmacSHA256").generateSecret(spec).getEncoded();
            return HexFormat.of().formatHex(hash);
        } catch (GeneralSecurityException e) {
            throw new IllegalStateException(e);
        }
    }
}
