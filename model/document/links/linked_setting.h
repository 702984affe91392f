// A setting of a widget or a query that is either fixed or taken from a source. It has a data link
// only once that was asked for.
#pragma once

#include <optional>

#include "model/document/links/data_link.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TLinkedSetting : public IzelLinkedClient {
 public:
  TzelDatalink* GetDataLink() override;
  TzelDataBehavior GetDataBehavior() const;
  // Only zeldbNone has an effect.
  void SetDataBehavior(TzelDataBehavior value);

  QString GetSourceText() const override;
  QVariant GetSourceValue() const override;
  void CheckForDependencies() override;

 protected:
  // Takes *this of the part.
  explicit TLinkedSetting(TzelPersistent& part) : FPart(part) {}
  ~TLinkedSetting() = default;

  bool IsLinked() const { return GetDataBehavior() != TzelDataBehavior::zeldbNone; }
  virtual QVariant FixedValue() const = 0;
  // Both leave no link where the other side has none.
  void AssignLink(const TLinkedSetting& source);
  void LoadLink(pugi::xml_node element);

  std::optional<TzelDatalink> FDataLink;

 private:
  TzelPersistent& FPart;
};

}  // namespace orv
