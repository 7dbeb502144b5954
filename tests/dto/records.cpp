#include "DTO/records.h"

#include <gtest/gtest.h>

using namespace pagemoor;
using kiv::util::make;

TEST(Record, FieldsAreFoundInTheOrderOfTheirLines) {
    const RecordClass& jump = DTOActionJump::recordClass();
    EXPECT_EQ(jump.type, "Jump");
    EXPECT_EQ(jump.base, &DTOAction::recordClass());
    EXPECT_TRUE(jump.isA(DTO::recordClass()) && !jump.isA(DTOActionMoveTo::recordClass()));
    EXPECT_EQ(jump.getFields().front()->key, "Sound Volume");
    EXPECT_EQ(jump.getFields().back()->key, "Shadow Item");
    EXPECT_EQ(&jump.getFields().back()->held(), &DTOSprite::recordClass());
    std::vector<std::size_t> places;
    DTOMenuItem::recordClass().findFields("Depth", [&](std::size_t place) { places.push_back(place); });
    EXPECT_EQ(places.size(), 2u);
}

TEST(Record, SettersMarkTheRecordAndAllAboveItAsChanged) {
    auto page = make<DTOPage>();
    auto item = make<DTOSprite>();
    page->addToItems(item);
    page->setOk();
    item->setPositionX(0);
    item->setName(item->getName());
    page->addToItems(item);
    page->setItems(std::vector{item});
    EXPECT_FALSE(page->isDirty());
    item->setPositionX(5);
    EXPECT_TRUE(item->isDirty() && page->isDirty());
    page->removeFromItems(item.get());
    EXPECT_EQ(item->getParentDTO(), nullptr);
    EXPECT_TRUE(page->getItems().empty());
}

TEST(Record, CopiesOwnTheirRecordsAndNameTheCopiedActions) {
    auto item = make<DTOSprite>();
    auto jump = make<DTOActionJump>();
    auto next = make<DTOActionMoveTo>();
    item->addToDtoActionList(jump);
    item->addToDtoActionList(next);
    jump->setNextActionInSequence(next->getId());
    jump->setActionWhenSoundFinished("never seen");
    item->setActionOnEnterId(jump->getId());
    item->setActionOnPressedId(jump->getId());

    Ptr<DTOSprite> same = item->backup();
    EXPECT_EQ(same->getId(), item->getId());
    EXPECT_EQ(same->getDtoActionList()[0]->getId(), jump->getId());

    Ptr<DTOSprite> copy = item->copy();
    auto actions = copy->getDtoActionList();
    EXPECT_NE(copy->getId(), item->getId());
    EXPECT_EQ(copy->getName(), item->getName());
    EXPECT_EQ(copy->getChildren().size(), 2u);
    EXPECT_EQ(copy->getActionOnEnterId(), jump->getId());
    copy->afterCopy(false);
    EXPECT_EQ(copy->getActionOnEnterId(), actions[0]->getId());
    EXPECT_EQ(copy->getActionOnPressedId(), jump->getId());
    EXPECT_EQ(actions[0]->getNextActionInSequence(), actions[1]->getId());
    EXPECT_EQ(actions[0]->getActionWhenSoundFinished(), "");
    EXPECT_EQ(item->getDtoActionList()[0], jump);
}

TEST(Record, ParentsAndChildrenNeverDangle) {
    auto item = make<DTOItemGroup>();
    auto inner = make<DTOSprite>();
    {
        auto page = make<DTOPage>();
        page->addToItems(item);
        item->addToItems(inner);
        EXPECT_EQ(inner->getPage(), page.get());
        EXPECT_EQ(page->find(inner->getId()), inner.get());
        EXPECT_EQ(page->findByType<DTOPageItem>().size(), 2u);
        EXPECT_EQ(inner->getTopParent(), page.get());
    }
    EXPECT_EQ(item->getParentDTO(), nullptr);
    EXPECT_EQ(inner->getPage(), nullptr);
    item = nullptr;
    EXPECT_EQ(inner->getParentDTO(), nullptr);
}

TEST(Record, TextsAreFoundWhereTheyAreUsed) {
    auto page = make<DTOPage>();
    auto bubble = make<DTOSpriteBubble>();
    page->addToItems(bubble);
    bubble->setLanguage("x");
    bubble->setLocation({"x", "y", "x"});
    bubble->setImagePath("x");
    bubble->setName("x");
    EXPECT_EQ(page->hasStringMemberWithValue("x"), 4);
    // Once for what every item has, once for what a sprite has.
    EXPECT_EQ(page->childrenWithStringMemberWithValue("x"), (std::vector<DTO*>{bubble.get(), bubble.get()}));
}
