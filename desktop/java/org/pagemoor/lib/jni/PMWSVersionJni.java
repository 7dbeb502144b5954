package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Network;

/** Checks whether the server still supports this version of the app. */
public final class PMWSVersionJni {
    private PMWSVersionJni() {}

    public static native void callbackValidatedVersion(boolean valid, boolean fromServer);

    /**
     * Sends the result to the library. If there is a network, a failed request means that the server does not
     * support this version.
     */
    public static void validateVersion(String language) {
        Network.ask("version", false, () -> true, valid -> callbackValidatedVersion(valid, Network.isOnline()));
    }
}
