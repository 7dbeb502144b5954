package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Network;

/** Whether the server still serves this version of the app. */
public final class PMWSVersionJni {
    private PMWSVersionJni() {}

    public static native void callbackValidatedVersion(boolean valid, boolean fromServer);

    /** The network decides; what the servers themselves refuse counts as their word. */
    public static void validateVersion(String language) {
        Network.ask("version", false, () -> true, valid -> callbackValidatedVersion(valid, Network.isOnline()));
    }
}
