package org.pagemoor.lib.jni;

import java.util.LinkedHashMap;
import java.util.Map;
import org.pagemoor.desktop.Billing;
import org.pagemoor.desktop.Catalogue;
import org.pagemoor.desktop.Dialogs;
import org.pagemoor.desktop.Network;

/** Simulated purchases, for which nobody pays. */
public final class PMInAppPurchaseJni {
    private PMInAppPurchaseJni() {}

    /**
     * `price` must be in forints if the store is in Hungarian. For all other languages, `price` must be in
     * dollars.
     */
    public static native void nativeOnProductRequested(String sku, float price);

    /**
     * Must be called exactly once for each successful purchase. A repeated call downloads the title again if
     * the reader has removed the title. If the app ends before this call, the app must call
     * `nativeOnProductRequested` and then this method at the next start.
     */
    public static native void onPurchaseSuccess(String sku, String purchase, String transaction);

    /**
     * Must also be called if the reader cancels the purchase. Otherwise the reader cannot buy this title
     * during the next minute.
     */
    public static native void onPurchaseFailed();

    /**
     * `skus` contains the ids of the restored titles, with a ";" after each id. If the reader does not want
     * to restore titles, or if the request has failed, `confirmed` must be false.
     */
    public static native void onProductsRestored(String skus, boolean confirmed);

    /** An app does not need this method. */
    public static native void nativeEmitProductListChanged();

    private static String[] skus = {};

    public static void setSKUList(String[] list) {
        skus = list;
    }

    /**
     * Requests the prices of the titles in `skus`. The current list is kept in `asked`, because `setSKUList`
     * may replace `skus` before the server thread reads the list.
     */
    public static void queryInventoryAsync() {
        String[] asked = skus;
        Network.ask("billing", Map.<String, Float>of(), () -> {
            Map<String, Float> prices = new LinkedHashMap<>();
            for (String sku : asked) prices.put(sku, Catalogue.price(sku));
            prices.values().removeIf(price -> price < 0);
            return prices;
        }, prices -> prices.forEach(PMInAppPurchaseJni::nativeOnProductRequested));
    }

    public static void launchPurchase(String sku, int requestCode, String payload) {
        Billing.buy(sku, payload);
    }

    /**
     * Asks the reader whether earlier purchases should be restored. `ids` contains the ids of all titles in
     * the store, with a ";" after each id. The app must pass only the ids of bought titles to
     * `onProductsRestored`. If the reader has bought all titles with a single purchase, the app must pass the
     * ids of the titles that the store offered at that time. The id of the purchase would also include newer
     * titles.
     */
    public static void showRestoreDialog(String ids, String message, String title, String confirm, String cancel) {
        Dialogs.ask(title, message, confirm, cancel, confirmed -> {
            if (confirmed) Billing.restore(ids);
            else onProductsRestored("", false);
        });
    }

    // --- The library does not call the following methods. An app can leave them out.
    public static void queryInventory() {}

    public static void consumeAsync(String sku) {}
}
