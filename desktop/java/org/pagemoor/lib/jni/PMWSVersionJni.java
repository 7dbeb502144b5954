package org.pagemoor.lib.jni;

/** Whether the server still serves this version of the app. */
public final class PMWSVersionJni {
    private PMWSVersionJni() {}

    public static native void callbackValidatedVersion(boolean valid, boolean fromServer);

    public static void validateVersion(String language) {}
}
