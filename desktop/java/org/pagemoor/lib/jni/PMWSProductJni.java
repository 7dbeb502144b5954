package org.pagemoor.lib.jni;

/** What the store sells. There is none on this device yet, so nothing answers. */
public final class PMWSProductJni {
    private PMWSProductJni() {}

    public static native void callbackGetProductList(String json, boolean first, boolean second);

    public static native void callbackGetProductDetails(String json, boolean first, boolean second);

    public static native void callbackPriceFromStore(String sku, float price);

    public static native void callbackPriceFromStoreNotFound(String sku);

    public static void getPriceFromStore(String sku) {}

    public static void getSingleProductList(String store, String location, String language, boolean first,
            boolean second) {}

    public static void getProductDetails(String productId, boolean first, boolean second) {}
}
