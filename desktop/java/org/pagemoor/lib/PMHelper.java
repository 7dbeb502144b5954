package org.pagemoor.lib; public final class PMHelper { private PMHelper() {} }
