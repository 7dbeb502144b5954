package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Catalogue;
import org.pagemoor.desktop.Network;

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
        Network.ask("prices", null, () -> Catalogue.price(sku), price -> {
            if (price == null) return; // a store that cannot be asked has not said that it does not have it
            if (price < 0) callbackPriceFromStoreNotFound(sku);
            else callbackPriceFromStore(sku, price);
        });
    }

    public static void getSingleProductList(String store, String location, String listLanguage, boolean first,
            boolean second) {
        language = listLanguage;
        Network.ask("products", FAILURE, () -> Catalogue.products(FAILURE, location, listLanguage),
                list -> callbackGetProductList(list, first, second));
    }

    public static void getProductDetails(String productId, boolean first, boolean second) {
        String name = "details/" + productId + "_" + language + ".json";
        Network.ask("details", FAILURE, () -> Catalogue.details(FAILURE, name),
                details -> callbackGetProductDetails(details, first, second));
    }
}
