package org.pagemoor.lib;

/** Notifications about the acceleration of the device, in units of g. If the device is upright, y is -1. */
public final class PMAccelerometer {
    private PMAccelerometer() {}

    public static native void onSensorChanged(float x, float y, float z, long timestamp);
}
