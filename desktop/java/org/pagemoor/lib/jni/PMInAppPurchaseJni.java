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

    public static native void nativeOnProductRequested(String sku, float price);

    public static native void onPurchaseSuccess(String sku, String purchase, String transaction);

    public static native void onPurchaseFailed();

    public static native void onProductsRestored(String skus, boolean confirmed);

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

    public static void queryInventory() {}

    public static void launchPurchase(String sku, int requestCode, String payload) {
        Billing.buy(sku, payload);
    }

    public static void showRestoreDialog(String ids, String message, String title, String confirm, String cancel) {
        Dialogs.ask(title, message, confirm, cancel, confirmed -> {
            if (confirmed) Billing.restore(ids);
            else onProductsRestored("", false);
        });
    }

    public static void consumeAsync(String sku) {}
}
