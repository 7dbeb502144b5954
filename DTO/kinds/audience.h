#pragma once

namespace pagemoor {

class DTOAction;

/// Whether an action, or one that it sets off, is heard or moves the camera. It would be lost on a reader who
/// does not see its item yet.
bool needsAudience(DTOAction& action);

} // namespace pagemoor
