package org.pagemoor.lib.jni;

/** Accounts of readers. Their answers come through WSUserControllerJni. */
public final class PMWSUserControllerJni {
    private PMWSUserControllerJni() {}

    public static void login(String email, String password, String language) {}

    public static void forgotPassword(String email, String language) {}

    public static void registerUser(String a, String b, String c, String d, String e, String f, String g, String h,
            String formLanguage, String language) {}

    public static void registerUserSimplified(String a, String b, String c, String d, String e, String language) {}

    public static void changePassword(String email, String old, String next, String confirmation, String language) {}

    public static void syncBooks(String email, String language) {}
}
