package org.pagemoor.lib.bookshelf.aws.web;

/** Notifications that the server has refused a request. */
public final class WebServiceController {
    private WebServiceController() {}

    public static native void callbackOnBSVersionInvalid();

    public static native void callbackOnSSLPeerUnverifiedException();
}
