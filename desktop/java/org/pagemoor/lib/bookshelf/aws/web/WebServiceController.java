package org.pagemoor.lib.bookshelf.aws.web;

/** What the server refuses. */
public final class WebServiceController {
    private WebServiceController() {}

    public static native void callbackOnBSVersionInvalid();

    public static native void callbackOnSSLPeerUnverifiedException();
}
