// A setting of a widget or a query. It is either fixed, or linked to a source. Its data link is
// created on first use.
#pragma once

#include <optional>

#include "model/document/links/data_link.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TLinkedSetting : public IzelLinkedClient {
 public:
  TzelDatalink* GetDataLink() override;
  TzelDataBehavior GetDataBehavior() const;
  // zeldbNone clears the link. Other values do nothing.
  void SetDataBehavior(TzelDataBehavior value);

  bool TakesPlainNumbers() const override { return true; }
  QString GetSourceText() const override;
  QVariant GetSourceValue() const override;
  void CheckForDependencies() override;

 protected:
  // `part` is the derived object itself: pass *this.
  explicit TLinkedSetting(TzelPersistent& part) : FPart(part) {}
  ~TLinkedSetting() = default;

  bool IsLinked() const { return GetDataBehavior() != TzelDataBehavior::zeldbNone; }
  virtual QVariant FixedValue() const = 0;
  // Copies the data link of `source`, or removes this one when `source` has none.
  void AssignLink(const TLinkedSetting& source);
  // Loads the data link, or removes it when there is no element.
  void LoadLink(pugi::xml_node element);

  std::optional<TzelDatalink> FDataLink;

 private:
  TzelPersistent& FPart;
};

}  // namespace orv
