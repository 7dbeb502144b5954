package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Journal;

/** Purchases of packs, for the record. */
public final class PMWSTransactionJni {
    private PMWSTransactionJni() {}

    public static void registerPack(String email, String pack, String transaction, String products) {
        Journal.add("transactions.log", pack, transaction, products);
    }
}
