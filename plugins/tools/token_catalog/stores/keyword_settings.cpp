#include "plugins/tools/token_catalog/stores/keyword_settings.h"

#include "base/scope_guard.h"
#include "drawing/xml/xml_file.h"
#include "drawing/xml/xml_values.h"

namespace orv::keywords {
namespace {

using enum TzelTextCase;

constexpr char kRoot[] = "TokenCatalog";
constexpr char kStandard[] = "Standard";
constexpr char kSettings[] = "KWSettings";
constexpr TzelKeyWordLanguages kDefaultLanguages = TzelKeyWordLanguage::zelkwlUser;

}  // namespace

bool TzelKeyWordUtils::IsSettingsFile(QByteArrayView content) {
  pugi::xml_document document;
  return xml::Parse(document, content) && document.child(kRoot);
}

pugi::xml_node TzelKeyWordUtils::OpenXML() {
  if (!FXMLDoc) {
    FXMLDoc = std::make_unique<pugi::xml_document>();
    if (!LoadXmlFile(*FXMLDoc, FFileName)) {
      FXMLDoc->reset();
      FXMLDoc->append_child(kRoot).append_attribute("version") = "1.0";
    }
  }
  return FXMLDoc->document_element();
}

void TzelKeyWordUtils::LoadKeyWordSettings(TGlobalSettings& settings) {
  const pugi::xml_node node = OpenXML().child(kSettings);
  if (!node) return;
  settings.Languages = TzelKeyWordLanguages::FromBits(
      xml::ReadInteger<uint16_t>(node, "KeyWordLanguages", kDefaultLanguages.Bits()));
  settings.Formatting = {
      .Style = TZWDeUtils::IntegerToFontStyle(xml::ReadInteger(node, "KeyWordStyle", 0)),
      .Color = xml::ReadColor(node, "KeyWordColor", clNone),
      .TextCase = xml::ReadOrdinal(node, "KeyWordCase", TzeltcNone, TzeltcToLower)};
}

QHash<qint64, bool> TzelKeyWordUtils::LoadStandardKeyWord() {
  QHash<qint64, bool> switches;
  for (const pugi::xml_node entry : OpenXML().child(kStandard).children("o")) {
    const qint64 id = entry.attribute("ID").as_llong(-1);
    if (id >= 0) switches[id] = entry.attribute("Value").as_bool(true);
  }
  return switches;
}

void TzelKeyWordUtils::SaveKeyWordSettings(const TGlobalSettings& settings) {
  const pugi::xml_node node = ReplaceElement(kSettings);
  const TzelTextFormatting& look = settings.Formatting;
  if (settings.Languages != kDefaultLanguages)
    xml::Write(node, "KeyWordLanguages", settings.Languages.Bits());
  if (!look.Style.IsEmpty())
    xml::Write(node, "KeyWordStyle", TZWDeUtils::FontStyleToInteger(look.Style));
  if (look.TextCase != TzeltcNone) xml::Write(node, "KeyWordCase", look.TextCase);
  if (look.Color != clNone) xml::Write(node, "KeyWordColor", look.Color);
  Save();
}

void TzelKeyWordUtils::SaveStandardKeyWord(std::span<const qint64> switchedOff) {
  pugi::xml_node node = ReplaceElement(kStandard);
  for (const qint64 id : switchedOff) {
    pugi::xml_node entry = node.append_child("o");
    entry.append_attribute("Value") = "0";
    entry.append_attribute("ID") = id;
  }
  Save();
}

pugi::xml_node TzelKeyWordUtils::ReplaceElement(const char* name) {
  pugi::xml_node root = OpenXML();
  root.remove_child(name);
  return root.append_child(name);
}

void TzelKeyWordUtils::Save() {
  base::ScopeGuard forgetChanges([this] { ClearCache(); });
  SaveXmlFile(*FXMLDoc, FFileName);
  forgetChanges.Dismiss();
}

}  // namespace orv::keywords
