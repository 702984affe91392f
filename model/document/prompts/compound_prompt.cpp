#include "model/document/prompts/compound_prompt.h"

#include "model/base/stored_fields.h"
#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"
#include "model/document/prompts/prompt.h"

namespace orv {

using enum TzelCompoundPromptPrefixPosition;

void TzelCompoundPromptItem::SetPromptID(uint32_t value) {
  SetReported(*this, FPromptID, value);
}

TzelPrompt* TzelCompoundPromptItem::FindPrompt() const {
  if (FPromptID == 0 || !Document()) return nullptr;
  return dynamic_cast<TzelPrompt*>(Document()->WidgetList().FindWidgetByID(FPromptID));
}

void TzelCompoundPromptItem::SetPrefix(const QString& value) {
  SetReported(*this, FPrefix, value);
}

void TzelCompoundPromptItem::SetPrefixPosition(TzelCompoundPromptPrefixPosition value) {
  SetReported(*this, FPrefixPosition, value);
}

void TzelCompoundPromptItem::SetSuffix(const QString& value) {
  SetReported(*this, FSuffix, value);
}

void TzelCompoundPromptItem::SetWidth(int value) {
  SetReported(*this, FWidth, std::max(value, 1));
}

void TzelCompoundPromptItem::Assign(const TzelCompoundPromptItem& source) {
  FPromptID = source.FPromptID;
  FPrefix = source.FPrefix;
  FPrefixPosition = source.FPrefixPosition;
  FSuffix = source.FSuffix;
  FWidth = source.FWidth;
  Changed();
}

void TzelCompoundPromptItem::Fields(auto& self, auto field) {
  field.Optional("Prefix", self.FPrefix);
  field.Optional("Suffix", self.FSuffix);
  field("Width", self.FWidth);
}

void TzelCompoundPromptItem::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  FPromptID = static_cast<uint32_t>(xml::ReadInt64(node, "ID", 0));
  Fields(*this, xml::TReader{node});
  FWidth = std::max(FWidth, 1);
  FPrefixPosition = xml::ReadOrdinal(node, "PrefixPosition", zelcpppLeft, zelcpppTop);
}

void TzelCompoundPromptItem::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  xml::Write(node, "ID", FPromptID);
  Fields(*this, xml::TWriter{node});
  xml::TWriter{node}.Optional("PrefixPosition", FPrefixPosition);
}

const TPropertyTable& TzelCompoundPromptItem::Published() const {
  static constexpr TPropertyTable kTable{"TzelCompoundPromptItem", {}};
  return kTable;
}

int TzelCompoundPromptList::IndexOfPrompt(uint32_t id) const {
  for (const TzelCompoundPromptItem& item : All()) {
    if (item.PromptID() == id) return item.Index();
  }
  return -1;
}

int TzelCompoundPromptList::IndexOfPrompt(const QString& name) const {
  for (const TzelCompoundPromptItem& item : All()) {
    const TzelPrompt* const prompt = item.FindPrompt();
    if (prompt && prompt->Name() == name) return item.Index();
  }
  return -1;
}

void TzelCompoundPromptList::UpdateLinkToPrompts() {
  for (TzelCompoundPromptItem& item : All()) {
    if (TzelPrompt* const prompt = item.FindPrompt()) prompt->SetCompoundPromptItem(&item);
  }
}

void TzelCompoundPromptList::SaveToXML(pugi::xml_node node) const {
  for (const TzelCompoundPromptItem& item : All()) {
    if (item.PromptID() != 0) xml::TWriter{node}.Part("o", item.ClassName(), item);
  }
}

void TzelCompoundPrompt::SetName(const QString& value) {
  SetReported(*this, FName, value);
}

void TzelCompoundPrompt::SetTitle(const QString& value) {
  SetReported(*this, FTitle, value);
}

void TzelCompoundPrompt::SetSummary(const QString& value) {
  SetReported(*this, FSummary, value);
}

void TzelCompoundPrompt::SetActive(bool value) {
  SetReported(*this, FActive, value);
}

void TzelCompoundPrompt::Assign(const TzelCompoundPrompt& source) {
  const TPartUpdate update(*this);
  FName = source.FName;
  FTitle = source.FTitle;
  FSummary = source.FSummary;
  FActive = source.FActive;
  FPromptList.Assign(source.FPromptList);
}

void TzelCompoundPrompt::Fields(auto& self, auto field) {
  field("Active", self.FActive);
  field("Name", self.FName);
  field.Optional("Title", self.FTitle);
  field.Optional("Summary", self.FSummary);
}

void TzelCompoundPrompt::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
  FPromptList.LoadFromXML(node);
}

void TzelCompoundPrompt::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
  FPromptList.SaveToXML(node);
}

const TPropertyTable& TzelCompoundPrompt::Published() const {
  static constexpr TPropertyTable kTable{"TzelCompoundPrompt", {}};
  return kTable;
}

}  // namespace orv
