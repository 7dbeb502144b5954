package org.pagemoor.lib.jni;

/** Responses to requests about user accounts. */
public final class WSUserControllerJni {
    private WSUserControllerJni() {}

    public static native void nativeLoginSuccess(String email, String ids, boolean flag);

    public static native void nativeLoginFail(String message);

    public static native void nativeForgotPasswordSuccess();

    public static native void nativeForgotPasswordFail(String message);

    public static native void nativeRegisterUserSuccess(String email);

    public static native void nativeRegisterUserFail(String message);

    public static native void nativeChangePasswordSuccess();

    public static native void nativeChangePasswordFail(String message);

    public static native void nativeSyncBooksSuccess(String ids);

    public static native void nativeSyncBooksFail(String message);
}
