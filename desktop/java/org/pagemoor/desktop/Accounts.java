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

/** The accounts of readers. Passwords are kept as salted hashes alone. */
public final class Accounts {
    private Accounts() {}

    private static String key(String email) {
        return email.toLowerCase(Locale.ROOT);
    }

    /** Names may have an "@", too. */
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

    /** False when the e-mail is none, or somebody else's. Who missed the answer asks again and has the account. */
    public static boolean register(String email, String password) {
        if (exists(email)) return matches(email, password);
        if (!isEmail(email)) return false;
        setPassword(email, password);
        return true;
    }

    /** False when the old one is wrong. */
    public static boolean changePassword(String email, String old, String next) {
        if (matches(email, next)) return true; // the answer was missed
        if (!matches(email, old)) return false;
        setPassword(email, next);
        return true;
    }

    /** The in-app ids of the titles that belong to the account, each followed by a ";". */
    public static String titles(String email) {
        Object ids = Desktop.store("accounts").get(key(email), new JSONObject()).opt("titles");
        if (!(ids instanceof JSONArray list)) return "";
        return list.elements().stream().map(id -> id + ";").collect(Collectors.joining());
    }

    /** Makes the account, or gives it another password. */
    private static void setPassword(String email, String password) {
        byte[] salt = new byte[16];
        new SecureRandom().nextBytes(salt);
        JSONObject account = new JSONObject();
        account.members().putAll(Desktop.store("accounts").get(key(email), new JSONObject()).members());
        account.members().put("salt", HexFormat.of().formatHex(salt));
        account.members().put("hash", hash(password, HexFormat.of().formatHex(salt)));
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
