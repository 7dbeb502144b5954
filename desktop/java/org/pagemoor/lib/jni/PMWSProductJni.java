package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Catalogue;
import org.pagemoor.desktop.Desktop;

/** What the store sells. */
public final class PMWSProductJni {
    private PMWSProductJni() {}

    public static native void callbackGetProductList(String json, boolean first, boolean second);

    public static native void callbackGetProductDetails(String json, boolean first, boolean second);

    public static native void callbackPriceFromStore(String sku, float price);

    public static native void callbackPriceFromStoreNotFound(String sku);

    private static final String FAILURE = "{\"success\":false}";

    /** Requests for details do not say theirs. */
    private static String language = "";

    public static void getPriceFromStore(String sku) {
        float price = Catalogue.price(sku);
        Desktop.post(() -> {
            if (price < 0) callbackPriceFromStoreNotFound(sku);
            else callbackPriceFromStore(sku, price);
        });
    }

    public static void getSingleProductList(String store, String location, String listLanguage, boolean first,
            boolean second) {
        language = listLanguage;
        String list = Catalogue.reply("products/" + location + "_" + language + ".json", "products/default.json");
        Desktop.post(() -> callbackGetProductList(list == null ? FAILURE : list, first, second));
    }

    public static void getProductDetails(String productId, boolean first, boolean second) {
        String details = Catalogue.reply("details/" + productId + "_" + language + ".json");
        Desktop.post(() -> callbackGetProductDetails(details == null ? FAILURE : details, first, second));
    }
}
