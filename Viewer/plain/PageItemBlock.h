#pragma once

#include "DTO/item/DTOBlockItem.h"
#include "DTO/item/DTOPageItemBlock.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

/// One of the pictures that a block item steps through.
class BlockItem : public PageItemContainer, public Stage {
public:
    BlockItem(Page& page, Ptr<DTOBlockItem> dto);
    const std::string& getActionOnEnterBlock() const { return actionOnEnterBlock; }
    void reAddFramesFromFile();
    bool putsAway(const PageItem&) const override { return !isVisible(); }

private:
    std::string actionOnEnterBlock;
};

/// Shows one of its blocks at a time. The next one is built ahead, hidden, so that a step forward is at once;
/// a block that is left goes one frame later, since the step may come from an action inside it. All that runs
/// on the clock of `whole`, for the page buttons step through the blocks also while the page rests.
class PageItemBlock : public PageItemContainer {
public:
    static constexpr int lastBlock = -1;
    PageItemBlock(Page& page, Ptr<DTOPageItemBlock> dto);
    PageItemBlock(Page& page, Ptr<DTOPageItemBlock> dto, int startIndex);
    ~PageItemBlock() override;

    virtual void goToNextBlock();
    void goToPreviousBlock();
    /// Half a second from now. An index without a block changes nothing.
    void goToBlock(int index, bool hideAfterLoading = false);
    bool hasNextBlock() const;
    bool hasPreviousBlock() const { return currentIndex > 0; }
    int getCurrentBlockIndex() const { return currentIndex; }
    BlockItem* getCurrentBlock() const { return currentBlock.get(); }
    void removeBlocks();
    /// What is heard in the block, and what moves the camera, begins as it is shown. While another block is
    /// on its way, this is for that one.
    void showHideCurrentBlock(bool shown);
    /// Whether the page's buttons step through the blocks before they turn the page.
    virtual bool followsPageButtons() const { return true; }
    /// Told each block that becomes the current one.
    using FinishLoading = std::function<void(BlockItem&)>;
    void setCallbackOnFinishLoading(FinishLoading callback) { onFinishLoading = std::move(callback); }

    /// All items of the current block, in drawing order.
    std::vector<PageItem*> getReordenedPageItemList() const;
    /// The outermost item that this one lies in, or itself.
    PageItem& getTopPageItemParent();

    std::vector<PageItem*> getOrderedItems() override;
    Looks getLooks() override;
    void pause() override;
    void resume() override;
    void applyConversion() override;

protected:
    /// Makes the block that was built ahead the current one, hidden as it is. False when there is none.
    bool takeNextBlock();
    /// Builds the one after it, if there is one, a little later.
    void prepareNextBlock();
    /// Another block is on its way to the place of the current one.
    bool isJumping() const { return whole->isScheduled(jumpTimer); }

private:
    int countBlocks() const;
    Ptr<BlockItem> createBlock(int index);
    void loadBlocks();
    void enterCurrentBlock();
    void setNextBlock();
    void addBlock(const Ptr<BlockItem>& block);
    void fadeAlong(BlockItem& block, std::uint8_t before);
    void jump(int index, float delay);
    void discard(Ptr<BlockItem>& block);
    static void registerActions(BlockItem& block);

    static constexpr const char* jumpTimer = "addCurrentBlockAfterRemove";
    Ptr<BlockItem> currentBlock, nextBlock;
    std::vector<Ptr<BlockItem>> beingRemoved;
    /// An invisible node that takes part in every fade of the row, so that the fade continues when the blocks
    /// change. New blocks copy its opacity. If "Run Base Actions On Children Base" is 0, `whole` takes part
    /// in no fade, and this is a node that is paused with the row.
    const Ptr<engine::Node> fading;
    int currentIndex;
    bool hideAfterLoading = false;
    FinishLoading onFinishLoading;
};

} // namespace pagemoor
