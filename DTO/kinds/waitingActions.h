#pragma once

#include <unordered_set>

namespace pagemoor {

class DTO;
class DTOAction;

/// `item` is in a hidden block, and starts an action when this block is created. Returns whether the action
/// must not start before the block is visible. This is the case if the action, or another action that it
/// starts, has an effect outside the block, for example a sound, a camera movement or a page change.
/// Otherwise the reader would miss the sound, or the page would change too early.
/// `blocksBuiltInAdvance` contains the blocks that were built while the block before them was visible.
bool waitsForVisibleBlock(DTOAction& action, const DTO& item,
                          const std::unordered_set<const DTO*>& blocksBuiltInAdvance);

} // namespace pagemoor
