#pragma once

#include "DTO/book/DTOProduct.h"
#include "DTO/text/DTOTextWithNarration.h"
#include "engine/system/XmlReader.h"

#include <string>

namespace pagemoor {

/// Adds translations to a book. The translations are in an XML file, which selects each original text by its
/// page and name:
///
///     <page><index>2</index>
///         <text-name>Title</text-name>
///         <new-text><language>FR-FR</language><content>Bonjour</content><sync>0.5;1</sync>
///             <file>sounds/fr/title.mp3</file><font>Big</font></new-text>
///     </page>
class TextImporter : private engine::XmlDelegate {
public:
    explicit TextImporter(kiv::util::Ptr<DTOProduct> book) : book(std::move(book)) {}
    /// Returns false and logs an error if the file cannot be read. The book is then unchanged.
    bool importTexts(const std::string& path);

private:
    void startElement(const std::string& name, const Attributes& attributes) override;
    void textHandler(std::string_view text) override;
    void endElement(const std::string& name) override;

    void selectPage(int index);
    void selectText(const std::string& name);
    void createTranslation();
    void setTranslationValue(const std::string& value);

    kiv::util::Ptr<DTOProduct> book;
    kiv::util::Ptr<DTOPage> page;
    kiv::util::Ptr<DTOText> original, translation;
    std::string currentTag;
};

} // namespace pagemoor
