#include "Viewer/plain/SpriteSquares.h"

#include "DTO/action/DTOAnimationPMSquare.h"
#include "DTO/util/PMSpriteSheet/PMSpriteSheetReader.h"
#include "DTO/util/PMSquareReader.h"
#include "engine/picture/TextureCache.h"
#include "services/shared/PMResourceManager.h"
#include "utility/Log.h"

namespace pagemoor {

namespace {

/// Loads the sprite sheets of an item, and returns the record of this item.
Ptr<DTOSpriteSquares> loadSpriteSheets(Ptr<DTOSpriteSquares> record) {
    if (record->getUseSpriteSheets())
        for (const auto& sheet : record->getFileSpriteSheets())
            PMSpriteSheetReader::sharedInstance().loadSpriteSheet(
                PMResourceManager::fullPathFromRelativePath(sheet));
    return record;
}

} // namespace

// The sprite sheets are loaded first, because the base class creates the animations, which need the images.
SpriteSquares::SpriteSquares(Page& page, Ptr<DTOSpriteSquares> record)
    : PageItem(page, loadSpriteSheets(std::move(record))) {
    addChild(squareLayer);
    loadSquares();
}

SpriteSquares::~SpriteSquares() {
    auto record = getDTOAs<DTOSpriteSquares>();
    squareLayer->removeAllChildren();
    squares.clear();
    if (!record->getUseSpriteSheets()) {
        // Images that an animation has preloaded are kept until the page closes, because other items may use
        // them too.
        for (const auto& name : squareImagePaths)
            if (!SquareFile::findFrame({""}, name, false))
                engine::TextureCache::shared().remove(PMResourceManager::fullPathFromRelativePath(name));
    } else if (record->getLoadSpriteSheetsOnDemand()) {
        for (const auto& sheet : record->getFileSpriteSheets())
            PMSpriteSheetReader::sharedInstance().unloadSpriteSheet(
                PMResourceManager::fullPathFromRelativePath(sheet));
    }
}

std::vector<std::string> SpriteSquares::getSpriteFolders() const {
    std::vector<std::string> folders = {getDTOAs<DTOSpriteSquares>()->getSpriteFolder()};
    for (const auto& action : getDTO()->getDtoActionList())
        if (auto animation = cast<DTOAnimationPMSquare>(action))
            folders.insert(folders.begin(), animation->getSpriteFolder());
    return folders;
}

void SpriteSquares::loadSquares() {
    auto record = getDTOAs<DTOSpriteSquares>();
    const SquareFile& file = PMSquareReader::sharedInstance().loadFile(
        PMResourceManager::fullPathFromRelativePath(record->getFilePMSquare()), getScaleToLoad());
    const auto folders = getSpriteFolders();
    Size size;
    for (int i = 0; i < file.getNumberOfSquaresPerFrame(); ++i) {
        std::string name = record->getSpriteFolder() + file.getSquareName(i);
        // Compatibility: in some books, the item has no "Sprite Folder", but its animation has one. Such an
        // item begins with an image of the animation.
        auto preloaded = SquareFile::findFrame(folders, name, record->getUseSpriteSheets());
        auto square = preloaded ? make<engine::Sprite>(preloaded)
                                : PMResourceManager::spriteFromFileOrSpriteSheet(name);
        // If the image was not found, add an empty sprite. Otherwise there would be fewer sprites than
        // animations, and no animation would run.
        if (!square) square = make<engine::Sprite>();
        Point place = file.getSquarePosition(i);
        square->setAnchorPoint({0, 0});
        square->setPosition(place);
        if (place.y == 0) size.width += square->getContentSize().width;
        if (place.x == 0) size.height += square->getContentSize().height;
        squareLayer->addChild(square);
        squares.push_back(square);
        squareImagePaths.push_back(name);
    }
    if (!squares.empty()) setContentSize(size);
}

void SpriteSquares::runAnimationSquares(const EngineActions& animations) {
    if (animations.size() != squares.size()) {
        kiv::util::log::Log::WriteError("Unable to run squares animations. The number of animations (" +
                                        std::to_string(animations.size()) +
                                        ") should match the number of squares (" +
                                        std::to_string(squares.size()) + ").");
        return;
    }
    for (std::size_t i = 0; i < squares.size(); ++i) squares[i]->runAction(animations[i]);
}

void SpriteSquares::setDisplayFrame(const std::vector<Ptr<engine::SpriteFrame>>& frames) {
    for (std::size_t i = 0; i < std::min(frames.size(), squares.size()); ++i)
        if (frames[i]) squares[i]->setDisplayFrame(frames[i]);
}

void SpriteSquares::SquareLayer::setOpacity(std::uint8_t opacity) {
    Node::setOpacity(opacity);
    for (const auto& square : getChildren()) square->setOpacity(opacity);
}

void SpriteSquares::SquareLayer::setColor(Color3 color) {
    Node::setColor(color);
    for (const auto& square : getChildren()) square->setColor(color);
}

void SpriteSquares::SquareLayer::setShaderProgram(Ptr<engine::Program> program) {
    for (const auto& square : getChildren()) square->setShaderProgram(program);
}

} // namespace pagemoor
