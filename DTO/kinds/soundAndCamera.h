#pragma once

namespace pagemoor {

class DTOAction;

/// Returns whether an action, or another action that it starts, plays a sound or moves the camera. Such an
/// action must not start before its item is visible, otherwise the reader would miss the sound or the
/// movement.
bool startsSoundOrCameraMove(DTOAction& action);

} // namespace pagemoor
