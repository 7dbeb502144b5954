package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Catalogue;
import org.pagemoor.desktop.Desktop;
import org.pagemoor.desktop.Dialogs;

/** Billing, without money. */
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

    /** Several buttons ask in one frame, each for its own list. */
    public static void queryInventoryAsync() {
        String[] asked = skus;
        Desktop.post(() -> {
            for (String sku : asked) {
                float price = Catalogue.price(sku);
                if (price >= 0) nativeOnProductRequested(sku, price);
            }
        });
    }

    public static void queryInventory() {}

    /** The setting "billing" decides: "accept", or anything else for a purchase that fails. */
    public static void launchPurchase(String sku, int requestCode, String payload) {
        boolean sold = Catalogue.price(sku) >= 0 && Desktop.setting("billing", "accept").equals("accept");
        if (sold) Desktop.store("purchases").set(sku, payload);
        Desktop.post(() -> {
            if (sold) onPurchaseSuccess(sku, payload, "desktop-" + sku);
            else onPurchaseFailed();
        });
    }

    public static void showRestoreDialog(String ids, String message, String title, String confirm, String cancel) {
        Dialogs.ask(title, message, confirm, cancel, confirmed -> {
            StringBuilder owned = new StringBuilder();
            for (String id : ids.split(";"))
                if (confirmed && Desktop.store("purchases").contains(id)) owned.append(id).append(';');
            onProductsRestored(owned.toString(), confirmed);
        });
    }

    public static void consumeAsync(String sku) {}
}
