package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Network;

/**
 * Reports whether the server still supports this version of the app. An app does not need this class, because
 * `WebServiceController.callbackOnBSVersionInvalid` also reports that the version is not supported.
 */
public final class PMWSVersionJni {
    private PMWSVersionJni() {}

    public static native void callbackValidatedVersion(boolean valid, boolean fromServer);

    /**
     * Asks the server whether it supports this version of the app. If the request fails although there is a
     * network, the version counts as not supported. The library does not call this method.
     */
    public static void validateVersion(String language) {
        Network.ask("version", false, () -> true, valid -> callbackValidatedVersion(valid, Network.isOnline()));
    }
}
