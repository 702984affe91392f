// The values from which the user can choose in a prompt. Each change is a single undo step of the
// prompt.
#pragma once

#include "common/lists/string_list_ex.h"
#include "model/document/parts/persistent.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelPromptChoiceList : public TzelPersistent, private TStringListEx {
 public:
  // A new list is sorted.
  explicit TzelPromptChoiceList(TPartOwner owner = {});

  using TStringListEx::Count;
  using TStringListEx::Duplicates;
  using TStringListEx::IndexOf;
  using TStringListEx::Sorted;
  using TStringListEx::Strings;
  using TStringListEx::TDuplicates;
  using TStringListEx::operator[];

  void Add(const QString& choice);
  void Delete(qsizetype index);
  void Clear() { SetStrings({}); }
  void SetStrings(const QStringList& choices);
  void SetSorted(bool value);
  void SetDuplicates(TDuplicates value);
  void Assign(const TzelPromptChoiceList& source);

  // Called within the undo step of each change.
  std::function<void()> OnChange;

  // A missing element empties the list.
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  void Change(const std::function<void(TStringListEx&)>& change);
};

}  // namespace orv
