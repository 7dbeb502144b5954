package org.pagemoor.lib.jni;

/** Billing. There is none on this device yet, so nothing answers. */
public final class PMInAppPurchaseJni {
    private PMInAppPurchaseJni() {}

    public static native void nativeOnProductRequested(String sku, float price);

    public static native void onPurchaseSuccess(String sku, String purchase, String transaction);

    public static native void onPurchaseFailed();

    public static native void onProductsRestored(String skus, boolean confirmed);

    public static native void nativeEmitProductListChanged();

    public static void setSKUList(String[] skus) {}

    public static void queryInventoryAsync() {}

    public static void queryInventory() {}

    public static void launchPurchase(String sku, int requestCode, String payload) {}

    public static void showRestoreDialog(String ids, String message, String title, String confirm, String cancel) {}

    public static void consumeAsync(String sku) {}
}
