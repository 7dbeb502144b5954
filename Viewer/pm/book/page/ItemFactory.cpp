/*
 * Turns the record of a page item into the item that shows it. A table pairs record classes with
 * the functions that build their items. factoryPageItem first drops records that are not meant for
 * this reader or device, then lets findKind pick the row and calls its creator. Small wrappers
 * adapt creators that need more than the record, such as the narration option. A null result is
 * silent if the record was missing or filtered out, but raises two assert boxes if the creator
 * built nothing. Page selectors take a shorter path of their own.
 */
#include "Viewer/pm/book/page/ItemFactory.h"

#include "DTO/items.h"
#include "DTO/util/AssertBox.h"
#include "DTO/util/BookPlace.h"
#include "DTO/widgets.h"
#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/ProductMonitor.h"
#include "Viewer/pm/book/page/item/Camera.h"
#include "Viewer/pm/book/page/item/ItemGroup.h"
#include "Viewer/pm/book/page/item/Line.h"
#include "Viewer/pm/book/page/item/OnOffItem.h"
#include "Viewer/pm/book/page/item/PageItemBlock.h"
#include "Viewer/pm/book/page/item/Particles.h"
#include "Viewer/pm/book/page/item/ShowLastPrintscreen.h"
#include "Viewer/pm/book/page/item/Sprite3D.h"
#include "Viewer/pm/book/page/item/SpriteFactory.h"
#include "Viewer/pm/book/page/item/SpriteSquares.h"
#include "Viewer/pm/book/page/item/SpriteWithGravity.h"
#include "Viewer/pm/book/page/item/Text/PMScore.h"
#include "Viewer/pm/book/page/item/Text/PMTime.h"
#include "Viewer/pm/book/page/item/Text/TextAndImageWithNarration.h"
#include "Viewer/pm/book/page/item/button/PageNavigation.h"
#include "Viewer/pm/book/page/item/button/PauseMenu.h"
#include "Viewer/pm/book/page/item/button/SimpleButton.h"
#include "Viewer/pm/book/page/item/button/UrlButton.h"
#include "Viewer/pm/book/page/item/form/CheckBox.h"
#include "Viewer/pm/book/page/item/form/Form.h"
#include "Viewer/pm/book/page/item/form/ParentGateControl.h"
#include "Viewer/pm/book/page/item/game/BugKillingGame.h"
#include "Viewer/pm/book/page/item/game/ColorByAreaWithNumbers.h"
#include "Viewer/pm/book/page/item/game/ColorByLine.h"
#include "Viewer/pm/book/page/item/game/ConnectDotsItem.h"
#include "Viewer/pm/book/page/item/game/FindingGame.h"
#include "Viewer/pm/book/page/item/game/GravityControler.h"
#include "Viewer/pm/book/page/item/game/MatchPairs.h"
#include "Viewer/pm/book/page/item/game/MemoryGame.h"
#include "Viewer/pm/book/page/item/game/RightWrongContainer.h"
#include "Viewer/pm/book/page/item/game/SevenDifferencesGame.h"
#include "Viewer/pm/book/page/item/game/StickerContainer.h"
#include "Viewer/pm/book/page/item/game/TargetSpriteContainer.h"
#include "Viewer/pm/book/page/item/game/puzzle/CodingPuzzle.h"
#include "Viewer/pm/book/page/item/game/puzzle/Puzzle.h"
#include "Viewer/pm/book/page/item/game/puzzle/SlidePuzzle.h"
#include "Viewer/pm/book/page/item/game/puzzle/SwapPuzzle.h"
#include "Viewer/pm/book/page/item/game/quiz/Quiz.h"
#include "Viewer/pm/book/page/item/game/tune/GeniusGame.h"
#include "Viewer/pm/book/page/item/game/tune/Piano.h"
#include "Viewer/pm/book/page/item/media/BonjourClient.h"
#include "Viewer/pm/book/page/item/media/PageSelector.h"
#include "Viewer/pm/book/page/item/media/PhotoItem.h"
#include "Viewer/pm/book/page/item/media/PowerGraph.h"
#include "Viewer/pm/book/page/item/media/PrintButtons.h"
#include "Viewer/pm/book/page/item/media/RecordingItem.h"
#include "Viewer/pm/book/page/item/media/SerialetNavigation.h"
#include "Viewer/pm/book/page/item/media/VideoRecorder.h"
#include "Viewer/pm/book/page/item/menu/MenuOptions.h"
#include "Viewer/pm/book/page/item/popup/PMPopupContainer.h"
#include "Viewer/pm/book/page/item/popup/ParentGatePopup.h"
#include "Viewer/pm/book/page/item/popup/RatePopup.h"
#include "Viewer/pm/book/page/item/scroll/ItemScroll.h"
#include "Viewer/pm/book/page/item/scroll/PMDescription.h"
#include "Viewer/pm/book/page/item/scroll/PMScrollContainer.h"
#include "Viewer/pm/book/page/item/scroll/PMScrollContainerSnap.h"
#include "Viewer/pm/book/page/item/store/BookshelfContainer.h"
#include "Viewer/pm/book/page/item/store/BookshelfPopupController.h"
#include "Viewer/pm/book/page/item/store/ConnectionStatus.h"
#include "Viewer/pm/book/page/item/store/StoreButtons.h"
#include "Viewer/pm/book/page/item/store/Vuruzuzor.h"
#include "Viewer/pm/book/page/item/store/about/Badge.h"
#include "Viewer/pm/book/page/item/store/about/BadgePopup.h"
#include "Viewer/pm/book/page/item/store/about/Banners.h"
#include "Viewer/pm/book/page/item/store/about/CrossMarketing.h"
#include "Viewer/pm/book/page/item/store/about/DownloadItem.h"
#include "Viewer/pm/book/page/item/store/about/ProductViews.h"
#include "Viewer/pm/book/page/item/translation/AnimateByTranslationContainer.h"
#include "Viewer/pm/book/page/item/volume/VolumeControl.h"
#include "Viewer/pm/book/page/item/window/CoverToolBar.h"
#include "Viewer/pm/book/page/item/window/SlideWindowContainer.h"
#include "Viewer/pm/util/Kinds.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

namespace {

/// One kind of item.
struct Kind {
    // Gives the class object of the record that this row is for. factoryPageItem compares its
    // address, so it has to return the same object on each call.
    const RecordClass& (*description)();
    // Casts the record without a check, so it may be called only with a record that belongs to
    // this row.
    Ptr<PageItem> (*create)(const Ptr<DTOPageItem>& dto);
    // What the makers of a book are told when nothing was built.
    const char* family = "";
    // Handed to the assert box together with the family. Rows made by kind() leave both at their
    // defaults.
    int line = 0;
};

// Declared without a body, because it serves only inside decltype: the compiler reads the record
// class from the parameter of a creator. For block() this yields DTOPageItemBlock. A creator with
// a second parameter does not match, even if that parameter has a default value.
template <class Item, class Dto>
Dto descriptionOf(Ptr<Item> (*)(Ptr<Dto>));

// Makes a table row from a creator alone, so the record class cannot be named wrongly. An
// overloaded creator, or one with more parameters, needs a wrapper with a single Ptr parameter, as
// narratedText shows.
template <auto create>
constexpr Kind kind() {
    using Dto = decltype(descriptionOf(create));
    // The creator is a template argument, so the lambda captures nothing. That lets it become a
    // plain function pointer, which the constexpr table needs.
    return {&Dto::recordClass, [](const Ptr<DTOPageItem>& dto) -> Ptr<PageItem> {
                return create(static_cast<Dto*>(dto.get()));
            }};
}

/// Items that only their owners build.
template <class Dto>
constexpr Kind notAlone(const char* family, int line) {
    // This creator returns null on purpose. factoryPageItem then goes on to its assert boxes and
    // shows the family and line given here: a DTOPMPopupDelegate that is met on its own reports
    // "factoryPopup" and 312.
    return {&Dto::recordClass, [](const Ptr<DTOPageItem>&) -> Ptr<PageItem> { return nullptr; }, family,
            line};
}

// Needed as a wrapper because the start block depends on how the reader came to the page, which
// the record does not tell.
Ptr<PageItemBlock> block(Ptr<DTOPageItemBlock> dto) {
    // A reader who comes back to a page goes on where it ended.
    bool fromBehind = ProductManager::sharedInstance().getPageStatus() == PageStatus::Previous;
    // Only the status Previous asks for the last block. With any other status,
    // pageItemBlockWithDTO chooses the start.
    return fromBehind ? PageItemBlock::pageItemBlockWithDTO(dto, PageItemBlock::lastBlock)
                      : PageItemBlock::pageItemBlockWithDTO(dto);
}

/// Read as the reader has chosen.
Ptr<TextWithNarration> narratedText(Ptr<DTOTextWithNarration> dto) {
    // The option is read once, while the text is being built. Nothing here passes a later change
    // on to the text.
    return TextWithNarration::textWithDTO(dto, ProductManager::sharedInstance().getOptionsNarration());
}

// Returns the base type, like narratedText. The two rows still differ, because each is known by
// its parameter type and not by what it returns.
Ptr<TextWithNarration> narratedTextWithImages(Ptr<DTOTextAndImageWithNarration> dto) {
    return TextAndImageWithNarration::textAndImageWithDTO(
        dto, ProductManager::sharedInstance().getOptionsNarration());
}

/// Nothing to see, but something to touch.
Ptr<PageItem> touchableArea(Ptr<DTOTouchableArea> dto) { return PageItem::createWithDTO(dto); }

// To add a kind of item, write a creator that takes one Ptr to its record class, and give it a row
// here. The row of PageItem must stay, since factoryPageItem uses the result of findKind without a
// null check. touchableArea builds the same object as that row, but has a record class of its own,
// so its records are not mistaken for items that nobody can play.
constexpr Kind kinds[] = {
    // --- Pictures
    kind<ItemScrollBar::itemScrollBarWithDTO>(),
    kind<SpriteWithGravity::spriteWithDTO>(),
    kind<OnOffItem::itemWithDTO>(),
    kind<Sprite::spriteWithDTO>(),

    // --- Texts
    kind<PMTime::timeWithDTO>(),
    kind<PMScore::scoreWithDTO>(),
    kind<narratedTextWithImages>(),
    kind<narratedText>(),
    kind<Text::textWithDTO>(),

    // --- Buttons
    kind<ParentGatePopup::parentGatePopupWithDTO>(),
    kind<SinglePMPopupDelegate::singlePMPopupDelegateWithDTO>(),
    notAlone<DTOPMPopupDelegate>("factoryPopup", 312),
    kind<PageNavigation::createWithDTO>(),
    kind<UrlButton::urlButtonWithDTO>(),
    kind<SendEmailButton::createWithDTO>(),
    kind<FacebookButton::createWithDTO>(),
    kind<SavePrintButton::createWithDTO>(),
    kind<SendPrintButton::createWithDTO>(),
    kind<PauseMenu::PauseMenuWithDTO>(),
    kind<SimpleButton::simpleButtonWithDTO>(),
    kind<CheckBox::CheckBoxWithDTO>(),
    kind<BaseButton::BaseButtonWithDTO>(),

    // --- Containers
    kind<ClippingArea::clippingAreaWithDTO>(),
    kind<VolumeControl::volumeControlWithDTO>(),
    kind<ItemGroup::ItemGroupWithDTO>(),
    kind<block>(),
    kind<SerialetItem::serialetItemWithDTO>(),
    kind<SerialetNavigation::serialetNavigationWithDTO>(),
    kind<VideoContainer::VideoContainerWithDTO>(),
    kind<Camera::cameraWithDTO>(),
    kind<Form::formWithDTO>(),
    kind<AnimateByTranslationContainer::AnimateByTranslationContainerWithDTO>(),
    kind<SlideWindowContainer::SlideWindowContainerWithDTO>(),
    kind<CoverToolBar::coverToolBarWithDTO>(),
    kind<SlidingToolBar::SlidingToolBarWithDTO>(),
    kind<BonjourClient::createWithDTO>(),
    kind<ItemScroll::ItemScrollWithDTO>(),
    kind<PositionIndicator::createWithDTO>(),
    kind<PMScrollContainerSnap::createWithDTO>(),
    kind<PMScrollContainer::PMScrollContainerWithDTO>(),
    kind<GravityControler::GravityControlerWithDTO>(),
    kind<TargetSpriteContainer::targetSpriteContainerWithDTO>(),
    kind<PageItemContainer::pageItemContainerWithDTO>(),

    // --- Games
    kind<ColorByLine::colorByLineWithDTO>(),
    kind<ColorByAreaWithNumbers::colorByAreaWithNumbersWithDTO>(),
    kind<ColorByArea::colorByAreaWithDTO>(),
    kind<FindingGame::findingGameWithDTO>(),
    kind<SevenDiffeerencesGame::SevenDiffeerencesGameWithDTO>(),
    kind<StickerContainer::stickersContainerWithDTO>(),
    kind<ConnectDotsItem::connectDotsItemWithDTO>(),
    kind<Puzzle::puzzleWithDTO>(),
    kind<SlidePuzzle::puzzleWithDTO>(),
    kind<SwapPuzzle::swapPuzzleWithDTO>(),
    kind<CodingPuzzle::codingPuzzleWithDTO>(),
    kind<Quiz::quizWithDTO>(),
    kind<GeniusGame::GeniusGameWithDTO>(),
    kind<Piano::pianoWithDTO>(),
    kind<MemoryGame::memoryGameWithDTO>(),
    kind<MatchPairs::matchPairsGameWithDTO>(),
    kind<RightWrongContainer::rightWrongContainerWithDTO>(),

    // --- The store front
    kind<OfflineBookshelf::createWithDTO>(),
    kind<Vuruzuzor::bookshelfWithDTO>(),
    kind<BookshelfContainer::bookshelfContainerWithDTO>(),
    kind<BookshelfPopupController::bookshelfPopupControllerWithDTO>(),
    kind<InAppPurchaseButton::inAppPurchaseButtonWithDTO>(),
    kind<UrlPurchaseButton::urlPurchaseButtonWithDTO>(),
    kind<RestoreButton::restoreButtonWithDTO>(),
    kind<PackProductsView::packProductsViewWithDTO>(),
    kind<SubscriptionProductsView::subscriptionProductsViewWithDTO>(),
    kind<Badge::badgeWithDTO>(),
    kind<BadgePopup::badgePopupWithDTO>(),
    kind<BannerContainerFromDB::bannerContainerFromDBWithDTO>(),
    kind<BannerContainer::bannerContainerWithDTO>(),
    kind<CrossMarketingController::crossMarketingControllerWithDTO>(),
    kind<DownloadItem::downloadItemWithDTO>(),
    kind<LockButton::createWithDTO>(),

    // --- Others
    kind<PMPopupContainer::PMPopupContainerWithDTO>(),
    kind<RatePopup::ratePopupWithDTO>(),
    kind<PMDescription::PMDescriptionWithDTO>(),
    kind<BugKillingGame::bugKillingGameWithDTO>(),
    kind<SpriteFactory::SpriteFactoryWithDTO>(),
    kind<SpriteSquares::spriteWithDTO>(),
    kind<Line::lineWithDTO>(),
    kind<Sprite3D::Sprite3DWithDTO>(),
    kind<Particles::ParticlesWithDTO>(),
    kind<ParentGateControl::parentGateControlWithDTO>(),
    kind<PowerGraph::PowerGraphWithDTO>(),
    kind<Video::videoWithDTO>(),
    kind<VideoRecorder::videoRecorderWithDTO>(),
    kind<PhotoItem::PhotoItemWithDTO>(),
    kind<RecordingItemWithPageSelector::RecordingItemWithPageSelectorWithDTO>(),
    kind<RecordingItem::RecordingItemWithDTO>(),
    kind<MenuLanguage::menuWithDTO>(),
    kind<MenuOptions::menuWithDTO>(),
    kind<TextBox::textBoxWithDTO>(),
    kind<ShowLastPrintscreen::showLastPrintScreenWithDTO>(),
    kind<ConnectionStatus::connectionStatusWithDTO>(),
    kind<touchableArea>(),
    kind<PageItem::createWithDTO>(),
};

// Lower case comes first, so the parts can be compared with lower-case words: "EN;Pt" gives "en"
// and "pt".
std::vector<std::string> lowerCaseParts(const std::string& text) {
    return PMStringUtil::Split(PMStringUtil::ToLowerCase(text), ';');
}

// Compares whole parts and heeds case: "en" is not found in a list that has only "en-gb". Callers
// therefore pass both sides in lower case.
bool holds(const std::vector<std::string>& parts, const std::string& part) {
    return std::ranges::find(parts, part) != parts.end();
}

} // namespace

// The factory is built at the first call and then shared by all callers.
ItemFactory& ItemFactory::sharedInstance() {
    static ItemFactory factory;
    return factory;
}

// A caller has to expect null, also for a sound record: an item for another language, for example,
// is left out without any message.
Ptr<PageItem> ItemFactory::factoryPageItem(const Ptr<DTOPageItem>& dto) {
    if (!dto || !validateDTO(*dto)) return nullptr;
    // Has to be a named variable. It then lasts until the function returns, through the creator
    // and the assert boxes; an unnamed object would end on this line.
    BookPlace place(*dto);
    const Kind& kind = *findKind(kinds, *dto); // any item is a page item
    // Class objects are compared by address. If a record is of a derived class but got the row of
    // the plain page item, no creator knows it: complainOfUnplayed is called, and a plain item is
    // still built in its place.
    bool plain = &kind.description() == &DTOPageItem::recordClass();
    if (plain && &dto->getClass() != &DTOPageItem::recordClass()) complainOfUnplayed(*dto);
    // A creator may refuse by returning null. Only then are the lines below reached.
    if (auto item = kind.create(dto)) return item;
    const char* file = "Viewer/./pm/book/page/ItemFactory";
    // The first box carries what the row has stored, the second names this function. The line of
    // the second box is taken from the source, so it shifts when code above it is added or
    // removed, while the one in the row is a fixed number.
    assertBox(file, kind.family, kind.line);
    assertBox(file, "factoryPageItem", __LINE__);
    return nullptr;
}

Ptr<PageSelector> ItemFactory::factoryPageSelector(const Ptr<DTOPageSelector>& dto,
                                                   PageSelectorDelegate* delegate) {
    // Only language and location are checked here, not screen, platform or device. The exception
    // for conversions in validateDTO does not hold either, so a selector for another language
    // gives null even then.
    if (!dto || !isRightLanguage(*dto) || !isRightLocation(*dto)) return nullptr;
    return PageSelector::pageSelectorWithDTO(dto, delegate);
}

// --- Who an item is meant for

bool ItemFactory::validateDTO(const DTOPageItem& dto) const {
    // A conversion takes every item, whoever it is meant for, and skips the checks. Otherwise all
    // five must agree; in each of them an empty field means no restriction, so a record without
    // any such field fits everywhere.
    return ProductMonitor::Get().getIsConversion() ||
           (isRightLanguage(dto) && isRightLocation(dto) && isRightDPI(dto) && isRightPlatform(dto) &&
            isRightDevice(dto));
}

bool ItemFactory::isRightLanguage(const DTOPageItem& dto) const {
    if (dto.getLanguage().empty()) return true;
    // The record may list several languages. With "EN;pt" the item appears if the chosen language
    // is "en" or "PT", but not if it is "de".
    return holds(lowerCaseParts(dto.getLanguage()),
                 PMStringUtil::ToLowerCase(ProductManager::sharedInstance().getLanguage()));
}

bool ItemFactory::isRightLocation(const DTOPageItem& dto) const {
    // Unlike the other fields, this is already a list, so nothing is split at semicolons.
    const auto& places = dto.getLocation();
    if (places.empty()) return true;
    std::string here = PMStringUtil::ToLowerCase(PlatformSpecifics::getCurrentLocation());
    // The word "other" covers each location except "us", whether or not the list names that
    // location as well.
    bool isSpecial = here == "us";
    // One fitting entry is enough. With the list "us", "other", a reader in "br" gets the item
    // through "other", and one in "us" through the name itself. With "other" alone, the reader in
    // "us" does not get it.
    return std::ranges::any_of(places, [&](const std::string& place) {
        std::string name = PMStringUtil::ToLowerCase(place);
        return name == "all" || (name == "other" && !isSpecial) || name == here;
    });
}

bool ItemFactory::isRightDPI(const DTOPageItem& dto) const {
    if (dto.getDpi().empty()) return true;
    auto sizes = lowerCaseParts(dto.getDpi());
    // Devices fall into two groups here. The word "other" counts with the phones, so a device for
    // which isIphone is false needs "ipad" in the list. "iphone;ipad" fits both groups, "other"
    // only the first, and a list with none of the three words hides the item everywhere.
    return PlatformSpecifics::isIphone() ? holds(sizes, "iphone") || holds(sizes, "other")
                                         : holds(sizes, "ipad");
}

bool ItemFactory::isRightPlatform(const DTOPageItem& dto) const {
    // The platform is a fixed word, not a question to the system: "ios;android" passes and "ios"
    // does not.
    return dto.getPlatform().empty() || holds(lowerCaseParts(dto.getPlatform()), "android");
}

bool ItemFactory::isRightDevice(const DTOPageItem& dto) const {
    // The name of the device must equal a whole entry of the list, apart from upper and lower
    // case. A part of the name is not enough.
    return dto.getDevice().empty() ||
           holds(lowerCaseParts(dto.getDevice()), PMStringUtil::ToLowerCase(PlatformSpecifics::getDevice()));
}

} // namespace pagemoor
