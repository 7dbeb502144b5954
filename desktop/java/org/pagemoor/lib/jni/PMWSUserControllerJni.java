package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Accounts;
import org.pagemoor.desktop.Desktop;

/** Accounts of readers. The answers come through WSUserControllerJni. */
public final class PMWSUserControllerJni {
    private PMWSUserControllerJni() {}

    /** An empty message lets the library say that the server cannot be reached. */
    private static String refusal(String reason) {
        return Desktop.isOnline() ? reason : "";
    }

    public static void login(String email, String password, String language) {
        boolean right = Desktop.isOnline() && Accounts.matches(email, password);
        String titles = Accounts.titles(email);
        String refusal = refusal("The e-mail or the password is wrong.");
        Desktop.post(() -> {
            if (right) WSUserControllerJni.nativeLoginSuccess(email, titles, true);
            else WSUserControllerJni.nativeLoginFail(refusal);
        });
    }

    public static void forgotPassword(String email, String language) {
        boolean known = Desktop.isOnline() && Accounts.exists(email);
        String refusal = refusal("There is no account with this e-mail.");
        Desktop.post(() -> {
            if (known) WSUserControllerJni.nativeForgotPasswordSuccess();
            else WSUserControllerJni.nativeForgotPasswordFail(refusal);
        });
    }

    /** Forms differ in what comes first. The e-mail shows by its "@", and the password follows it. */
    private static void register(String... form) {
        int at = 0;
        while (at < form.length - 2 && !form[at].contains("@")) at++;
        String email = form[at];
        String password = form[at + 1];
        boolean free = Desktop.isOnline() && email.contains("@") && !Accounts.exists(email);
        if (free) Accounts.setPassword(email, password);
        String refusal = refusal("This e-mail cannot be used for a new account.");
        Desktop.post(() -> {
            if (free) WSUserControllerJni.nativeRegisterUserSuccess(email);
            else WSUserControllerJni.nativeRegisterUserFail(refusal);
        });
    }

    public static void registerUser(String a, String b, String c, String d, String e, String f, String g, String h,
            String formLanguage, String language) {
        register(a, b, c, d, e, f, g, h);
    }

    public static void registerUserSimplified(String a, String b, String c, String d, String e, String language) {
        register(a, b, c, d, e);
    }

    public static void changePassword(String email, String old, String next, String confirmation, String language) {
        boolean right = Desktop.isOnline() && next.equals(confirmation) && Accounts.matches(email, old);
        if (right) Accounts.setPassword(email, next);
        String refusal = refusal("The passwords do not match.");
        Desktop.post(() -> {
            if (right) WSUserControllerJni.nativeChangePasswordSuccess();
            else WSUserControllerJni.nativeChangePasswordFail(refusal);
        });
    }

    public static void syncBooks(String email, String language) {
        boolean known = Desktop.isOnline() && Accounts.exists(email);
        String titles = Accounts.titles(email);
        String refusal = refusal("There is no account with this e-mail.");
        Desktop.post(() -> {
            if (known) WSUserControllerJni.nativeSyncBooksSuccess(titles);
            else WSUserControllerJni.nativeSyncBooksFail(refusal);
        });
    }
}
