#pragma once

namespace pagemoor {

class DTOAction;

/// Returns whether an action of a hidden block must not start before this block is visible. This is the case
/// if the action, or another action that it starts, has an effect outside the block, for example a sound, a
/// camera movement or a page change. Otherwise the reader would miss the sound, or the page would change too
/// early.
bool waitsForVisibleBlock(DTOAction& action);

} // namespace pagemoor
