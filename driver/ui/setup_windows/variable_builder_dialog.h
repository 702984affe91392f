// Family 244's printers fill in counters, dates and prompts themselves. This window writes the
// expression for one, which the user copies into the text of a label. It stores nothing.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class VariableBuilderDialog : public Page {
 public:
  explicit VariableBuilderDialog(PageData& data) : Page(data, 294, data.Family()) {}

 private:
  enum class Type { Counter, SellBy1, SellBy2, DateTime, FieldPrompt };

  struct Field {
    int Label = 0;  // a resource string, or 0 if the type has no such field
    int Length = 0;
    bool IsNumber = true;
  };

  void Init() override;
  void OnCommand(int control, Notification notification) override;

  Type ChosenType() const;
  bool IsSellBy() const;
  bool HasPicture() const { return IsSellBy() || ChosenType() == Type::DateTime; }
  std::array<Field, 5> Fields() const;
  void ApplyType();
  void Clear();
  void AddElement();
  void KeepDigits(int edit) const;
  std::u16string Expression() const;

  std::u16string FPicture;
};

}  // namespace thermui
