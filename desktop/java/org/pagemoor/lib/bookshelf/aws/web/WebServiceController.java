package org.pagemoor.lib.bookshelf.aws.web;

/**
 * Notifications that the server has refused a request. The library repeats a refused request, so the app must
 * report only the first refusal. Otherwise the reader would see the same message several times.
 */
public final class WebServiceController {
    private WebServiceController() {}

    public static native void callbackOnBSVersionInvalid();

    public static native void callbackOnSSLPeerUnverifiedException();
}
