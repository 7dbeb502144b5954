package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Journal;
import org.pagemoor.desktop.Network;

/** Reports purchases of packs to the server. */
public final class PMWSTransactionJni {
    private PMWSTransactionJni() {}

    public static void registerPack(String email, String pack, String transaction, String products) {
        Network.ask("transactions", false, () -> Journal.add("transactions.log", pack, transaction, products),
                kept -> {});
    }
}
