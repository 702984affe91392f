// Several prompts that are asked in a single dialog.
#pragma once

#include "model/document/parts/collection.h"

namespace orv {

enum class TzelCompoundPromptPrefixPosition { zelcpppLeft, zelcpppTop };

class TzelPrompt;

// The association of a prompt with the dialog, which determines its position there.
class ZELOBJECTSDB_EXPORT TzelCompoundPromptItem : public TzelCollectionItem {
 public:
  using TzelCollectionItem::TzelCollectionItem;

  // The identifier of the prompt, 0 for none. An association without a prompt is not stored.
  uint32_t PromptID() const { return FPromptID; }
  void SetPromptID(uint32_t value);
  // Null when the document has no such prompt.
  TzelPrompt* FindPrompt() const;

  // The text before the input field.
  const QString& Prefix() const { return FPrefix; }
  void SetPrefix(const QString& value);
  TzelCompoundPromptPrefixPosition PrefixPosition() const { return FPrefixPosition; }
  void SetPrefixPosition(TzelCompoundPromptPrefixPosition value);
  // The text behind the input field.
  const QString& Suffix() const { return FSuffix; }
  void SetSuffix(const QString& value);
  // The width of the input field in characters, at least 1.
  int Width() const { return FWidth; }
  void SetWidth(int value);

  // A pointer that expires when the association is destroyed.
  std::weak_ptr<TzelCompoundPromptItem> Reference() const { return FReference; }

  void Assign(const TzelCompoundPromptItem& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  uint32_t FPromptID = 0;
  QString FPrefix;
  TzelCompoundPromptPrefixPosition FPrefixPosition = TzelCompoundPromptPrefixPosition::zelcpppLeft;
  QString FSuffix;
  int FWidth = 10;
  // This pointer does not own the association. It is only the source of the weak pointers that
  // Reference returns.
  const std::shared_ptr<TzelCompoundPromptItem> FReference{this, [](TzelCompoundPromptItem*) {}};
};

class ZELOBJECTSDB_EXPORT TzelCompoundPromptList : public TzelCollection<TzelCompoundPromptItem> {
 public:
  using TzelCollection::IndexOf;
  using TzelCollection::TzelCollection;

  // The index of the first association with this prompt, -1 for none.
  int IndexOfPrompt(uint32_t id) const;
  int IndexOfPrompt(const QString& name) const;
  // Makes each prompt point to its association.
  void UpdateLinkToPrompts();

  void SaveToXML(pugi::xml_node node) const override;
};

class ZELOBJECTSDB_EXPORT TzelCompoundPrompt : public TzelCollectionItem {
 public:
  using TzelCollectionItem::TzelCollectionItem;

  const QString& Name() const { return FName; }
  void SetName(const QString& value);
  const QString& Title() const { return FTitle; }
  void SetTitle(const QString& value);
  const QString& Summary() const { return FSummary; }
  void SetSummary(const QString& value);
  bool Active() const { return FActive; }
  void SetActive(bool value);

  TzelCompoundPromptList& PromptList() { return FPromptList; }
  TzelCompoundPromptItem& Add() { return FPromptList.Add(); }
  int Count() const { return FPromptList.Count(); }

  void Assign(const TzelCompoundPrompt& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  QString FName;
  QString FTitle;
  QString FSummary;
  bool FActive = true;
  TzelCompoundPromptList FPromptList{this};
};

}  // namespace orv
