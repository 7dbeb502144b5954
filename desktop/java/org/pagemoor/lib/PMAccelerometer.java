package org.pagemoor.lib;

/**
 * Notifications about the acceleration in g, along the axes of the picture and not of the device. `y` is -1
 * if the picture is upright, and `x` is 1 if the right edge of the picture points down.
 *
 * Android reports the values `sensorX`, `sensorY` and `sensorZ` for the axes of the device, in m/s². Divide them
 * by 9.81, and use them as follows. `z` is always `sensorZ`.
 *
 * <pre>
 * display rotation   x          y
 * ROTATION_0         -sensorX   -sensorY
 * ROTATION_90         sensorY   -sensorX
 * ROTATION_180        sensorX    sensorY
 * ROTATION_270       -sensorY    sensorX
 * </pre>
 *
 * The app should report about 15 values per second, as with `SENSOR_DELAY_UI`. The library notices a rotation
 * of the device only if the angle changes by more than 57 degrees within eleven values. With 60 values per
 * second, most rotations are too slow for this, and the book does not react to them.
 */
public final class PMAccelerometer {
    private PMAccelerometer() {}

    public static native void onSensorChanged(float x, float y, float z, long timestamp);
}
