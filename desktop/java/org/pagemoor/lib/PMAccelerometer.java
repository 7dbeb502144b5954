package org.pagemoor.lib;

/** How the device leans. */
public final class PMAccelerometer {
    private PMAccelerometer() {}

    public static native void onSensorChanged(float x, float y, float z, long timestamp);
}
