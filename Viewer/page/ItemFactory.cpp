#include "Viewer/page/ItemFactory.h"

#include "DTO/items.h"
#include "DTO/util/AssertBox.h"
#include "DTO/util/BookPlace.h"
#include "DTO/widgets.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/control/CheckBox.h"
#include "Viewer/control/Form.h"
#include "Viewer/control/MenuOptions.h"
#include "Viewer/control/OnOffItem.h"
#include "Viewer/control/PageNavigation.h"
#include "Viewer/control/ParentGateControl.h"
#include "Viewer/control/PauseMenu.h"
#include "Viewer/control/SimpleButton.h"
#include "Viewer/control/UrlButton.h"
#include "Viewer/game/BugKillingGame.h"
#include "Viewer/game/ColorByAreaWithNumbers.h"
#include "Viewer/game/ColorByLine.h"
#include "Viewer/game/ConnectDotsItem.h"
#include "Viewer/game/FindingGame.h"
#include "Viewer/game/GravityControler.h"
#include "Viewer/game/MatchPairs.h"
#include "Viewer/game/MemoryGame.h"
#include "Viewer/game/RightWrongContainer.h"
#include "Viewer/game/SevenDifferencesGame.h"
#include "Viewer/game/StickerContainer.h"
#include "Viewer/game/TargetSpriteContainer.h"
#include "Viewer/game/puzzle/CodingPuzzle.h"
#include "Viewer/game/puzzle/Puzzle.h"
#include "Viewer/game/puzzle/SlidePuzzle.h"
#include "Viewer/game/puzzle/SwapPuzzle.h"
#include "Viewer/game/quiz/Quiz.h"
#include "Viewer/game/tune/GeniusGame.h"
#include "Viewer/game/tune/Piano.h"
#include "Viewer/item/Camera.h"
#include "Viewer/item/ItemGroup.h"
#include "Viewer/item/Line.h"
#include "Viewer/item/PageItemBlock.h"
#include "Viewer/item/Particles.h"
#include "Viewer/item/Sprite3D.h"
#include "Viewer/item/SpriteFactory.h"
#include "Viewer/item/SpriteSquares.h"
#include "Viewer/item/SpriteWithGravity.h"
#include "Viewer/media/BonjourClient.h"
#include "Viewer/media/PageSelector.h"
#include "Viewer/media/PhotoItem.h"
#include "Viewer/media/PrintButtons.h"
#include "Viewer/media/RecordingItem.h"
#include "Viewer/media/SerialetNavigation.h"
#include "Viewer/media/ShowLastPrintscreen.h"
#include "Viewer/media/VideoRecorder.h"
#include "Viewer/page/Kinds.h"
#include "Viewer/popup/PMPopupContainer.h"
#include "Viewer/popup/ParentGatePopup.h"
#include "Viewer/popup/RatePopup.h"
#include "Viewer/scroll/ItemScroll.h"
#include "Viewer/scroll/PMDescription.h"
#include "Viewer/scroll/PMScrollContainer.h"
#include "Viewer/scroll/PMScrollContainerSnap.h"
#include "Viewer/store/BookshelfContainer.h"
#include "Viewer/store/BookshelfPopupController.h"
#include "Viewer/store/ConnectionStatus.h"
#include "Viewer/store/StoreButtons.h"
#include "Viewer/store/Vuruzuzor.h"
#include "Viewer/store/about/Badge.h"
#include "Viewer/store/about/BadgePopup.h"
#include "Viewer/store/about/Banners.h"
#include "Viewer/store/about/CrossMarketing.h"
#include "Viewer/store/about/DownloadItem.h"
#include "Viewer/store/about/ProductViews.h"
#include "Viewer/text/PMScore.h"
#include "Viewer/text/PMTime.h"
#include "Viewer/text/TextAndImageWithNarration.h"
#include "Viewer/window/AnimateByTranslationContainer.h"
#include "Viewer/window/CoverToolBar.h"
#include "Viewer/window/PowerGraph.h"
#include "Viewer/window/SlideWindowContainer.h"
#include "Viewer/window/VolumeControl.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/PMStringUtil.h"

namespace pagemoor {

namespace {

/// One kind of item.
struct Kind {
    const RecordClass& (*description)();
    Ptr<PageItem> (*create)(const Ptr<DTOPageItem>& dto);
    // What the makers of a book are told when nothing was built.
    const char* family = "";
    int line = 0;
};

template <class Item, class Dto>
Dto descriptionOf(Ptr<Item> (*)(Ptr<Dto>));

template <auto create>
constexpr Kind kind() {
    using Dto = decltype(descriptionOf(create));
    return {&Dto::recordClass, [](const Ptr<DTOPageItem>& dto) -> Ptr<PageItem> {
                return create(static_cast<Dto*>(dto.get()));
            }};
}

/// Items that only their owners build.
template <class Dto>
constexpr Kind notAlone(const char* family, int line) {
    return {&Dto::recordClass, [](const Ptr<DTOPageItem>&) -> Ptr<PageItem> { return nullptr; }, family,
            line};
}

Ptr<PageItemBlock> block(Ptr<DTOPageItemBlock> dto) {
    // A reader who comes back to a page goes on where it ended.
    bool fromBehind = ProductManager::sharedInstance().getPageStatus() == PageStatus::Previous;
    return fromBehind ? PageItemBlock::pageItemBlockWithDTO(dto, PageItemBlock::lastBlock)
                      : PageItemBlock::pageItemBlockWithDTO(dto);
}

/// Read as the reader has chosen.
Ptr<TextWithNarration> narratedText(Ptr<DTOTextWithNarration> dto) {
    return TextWithNarration::textWithDTO(dto, ProductManager::sharedInstance().getOptionsNarration());
}

Ptr<TextWithNarration> narratedTextWithImages(Ptr<DTOTextAndImageWithNarration> dto) {
    return TextAndImageWithNarration::textAndImageWithDTO(
        dto, ProductManager::sharedInstance().getOptionsNarration());
}

/// Nothing to see, but something to touch.
Ptr<PageItem> touchableArea(Ptr<DTOTouchableArea> dto) { return PageItem::createWithDTO(dto); }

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

std::vector<std::string> lowerCaseParts(const std::string& text) {
    return PMStringUtil::Split(PMStringUtil::ToLowerCase(text), ';');
}

bool holds(const std::vector<std::string>& parts, const std::string& part) {
    return std::ranges::find(parts, part) != parts.end();
}

} // namespace

ItemFactory& ItemFactory::sharedInstance() {
    static ItemFactory factory;
    return factory;
}

Ptr<PageItem> ItemFactory::factoryPageItem(const Ptr<DTOPageItem>& dto) {
    if (!dto || !validateDTO(*dto)) return nullptr;
    BookPlace place(*dto);
    const Kind& kind = *findKind(kinds, *dto); // any item is a page item
    bool plain = &kind.description() == &DTOPageItem::recordClass();
    if (plain && &dto->getClass() != &DTOPageItem::recordClass()) complainOfUnplayed(*dto);
    if (auto item = kind.create(dto)) return item;
    const char* file = "Viewer/./pm/book/page/ItemFactory";
    assertBox(file, kind.family, kind.line);
    assertBox(file, "factoryPageItem", __LINE__);
    return nullptr;
}

Ptr<PageSelector> ItemFactory::factoryPageSelector(const Ptr<DTOPageSelector>& dto,
                                                   PageSelectorDelegate* delegate) {
    if (!dto || !isRightLanguage(*dto) || !isRightLocation(*dto)) return nullptr;
    return PageSelector::pageSelectorWithDTO(dto, delegate);
}

// --- Who an item is meant for

bool ItemFactory::validateDTO(const DTOPageItem& dto) const {
    return ProductMonitor::Get().getIsConversion() ||
           (isRightLanguage(dto) && isRightLocation(dto) && isRightDPI(dto) && isRightPlatform(dto) &&
            isRightDevice(dto));
}

bool ItemFactory::isRightLanguage(const DTOPageItem& dto) const {
    if (dto.getLanguage().empty()) return true;
    return holds(lowerCaseParts(dto.getLanguage()),
                 PMStringUtil::ToLowerCase(ProductManager::sharedInstance().getLanguage()));
}

bool ItemFactory::isRightLocation(const DTOPageItem& dto) const {
    const auto& places = dto.getLocation();
    if (places.empty()) return true;
    std::string here = PMStringUtil::ToLowerCase(PlatformSpecifics::getCurrentLocation());
    bool isSpecial = here == "us";
    return std::ranges::any_of(places, [&](const std::string& place) {
        std::string name = PMStringUtil::ToLowerCase(place);
        return name == "all" || (name == "other" && !isSpecial) || name == here;
    });
}

bool ItemFactory::isRightDPI(const DTOPageItem& dto) const {
    if (dto.getDpi().empty()) return true;
    auto sizes = lowerCaseParts(dto.getDpi());
    return PlatformSpecifics::isIphone() ? holds(sizes, "iphone") || holds(sizes, "other")
                                         : holds(sizes, "ipad");
}

bool ItemFactory::isRightPlatform(const DTOPageItem& dto) const {
    return dto.getPlatform().empty() || holds(lowerCaseParts(dto.getPlatform()), "android");
}

bool ItemFactory::isRightDevice(const DTOPageItem& dto) const {
    return dto.getDevice().empty() ||
           holds(lowerCaseParts(dto.getDevice()), PMStringUtil::ToLowerCase(PlatformSpecifics::getDevice()));
}

} // namespace pagemoor
