package org.pagemoor.lib.jni;

/** Purchases of packs, for the record. */
public final class PMWSTransactionJni {
    private PMWSTransactionJni() {}

    public static void registerPack(String email, String second, String third, String products) {}
}
