// Builds, loads and stores the fields of a dialog from one table. It stores only the values that
// the user or a coupling has changed, so that OK in an unchanged dialog changes nothing:
//
//   FBinder.Add(AddFormGroup(page, N_("Label")), {
//       {N_("&Width"), controls::Length({1, 500, 2}), {&TLabel::Width, &TLabel::SetWidth}},
//       {N_("&Mirror"), controls::Check(), &TLabel::Mirror, {.Hint = N_("Prints reversed")}},
//   });
//
// The binder is a member of the dialog whose widgets it creates. It keeps no reference to the
// edited object.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "packages/framework/binder/field.h"
#include "packages/framework/binder/form_group.h"

namespace orv {

template <typename Subject>
class TBinder {
 public:
  // Reads the value of a field from the subject, and writes it back.
  struct TAccess {
    // The getter and the setter are either member functions, or functions with the subject as the
    // first parameter.
    template <typename Getter, typename Setter>
    TAccess(Getter get, Setter set)
        : Get([get](const Subject& subject) { return ToFieldValue(std::invoke(get, subject)); }),
          Set([set](Subject& subject, const QVariant& value) {
            using T = std::remove_cvref_t<std::invoke_result_t<Getter, const Subject&>>;
            std::invoke(set, subject, FromFieldValue<T>(value));
          }) {}
    // Reads and writes a plain data member.
    template <typename T, typename Owner>
    TAccess(T Owner::*member)
        : TAccess(member, [member](Subject& subject, T value) { subject.*member = value; }) {}

    std::function<QVariant(const Subject&)> Get;
    std::function<void(Subject&, const QVariant&)> Set;
  };

  struct TOptions {
    const char* Hint = "";
    TFormField** Field = nullptr;  // receives the field, for couplings
    std::function<void()> OnEdit;
    // Returns whether the subject has this property. If not, the row is hidden, and the field is
    // neither read nor written.
    std::function<bool(const Subject&)> AppliesTo;
    // Store writes the fields in ascending StoreOrder. Fields with the same value are written in
    // the order in which they were added.
    int StoreOrder = 0;
    const char* HintTitle = nullptr;    // in place of the caption
    const char* Placeholder = nullptr;  // shown in an empty line of text
  };

  struct TRow {
    const char* Caption;
    TControlMaker Control;
    TAccess Access;
    TOptions Options = {};
  };

  void Add(QFormLayout& form, std::initializer_list<TRow> rows) {
    for (const TRow& row : rows) {
      auto field = std::make_unique<TFormField>(form, row.Caption, row.Options.Hint, row.Control,
                                                row.Options.OnEdit);
      if (row.Options.Field) *row.Options.Field = field.get();
      if (row.Options.HintTitle) field->SetHint(row.Options.HintTitle, row.Options.Hint);
      if (row.Options.Placeholder) field->SetPlaceholder(row.Options.Placeholder);
      field->ShowUnit(FInInches);
      const auto place =
          std::ranges::upper_bound(FRows, row.Options.StoreOrder, {}, &TBound::Order);
      FRows.insert(place,
                   {std::move(field), row.Access, row.Options.AppliesTo, row.Options.StoreOrder});
    }
  }

  // Switches all lengths between inches and millimetres. This does not change their values, and the
  // fields do not count as changed.
  void ShowInches(bool value) {
    FInInches = value;
    for (TBound& row : FRows) row.Field->ShowUnit(value);
  }

  void Load(const Subject& subject) {
    for (TBound& row : FRows) {
      row.Applies = !row.AppliesTo || row.AppliesTo(subject);
      if (row.AppliesTo) row.Field->SetVisible(row.Applies);
      if (row.Applies) row.Field->Load(row.Access.Get(subject));
    }
  }

  bool IsTouched() const {
    return std::ranges::any_of(
        FRows, [](const TBound& row) { return row.Applies && row.Field->IsTouched(); });
  }

  // Writes the changed fields. If a setter throws an exception, the remaining fields are not
  // written, so check values that a setter may refuse in advance.
  void Store(Subject& subject) const { StoreRows(subject, false); }
  // Writes the untouched fields too, as a new object needs them.
  void StoreAll(Subject& subject) const { StoreRows(subject, true); }

  // The fields that apply to the subject that was loaded last.
  std::vector<TFormField*> Fields() const {
    std::vector<TFormField*> fields;
    for (const TBound& row : FRows)
      if (row.Applies) fields.push_back(row.Field.get());
    return fields;
  }

 private:
  struct TBound {
    std::unique_ptr<TFormField> Field;
    TAccess Access;
    std::function<bool(const Subject&)> AppliesTo;
    int Order;
    bool Applies = true;
  };

  void StoreRows(Subject& subject, bool untouchedToo) const {
    for (const TBound& row : FRows) {
      if (row.Applies && (untouchedToo || row.Field->IsTouched()))
        row.Access.Set(subject, row.Field->template Value<QVariant>());
    }
  }

  std::vector<TBound> FRows;
  bool FInInches = false;
};

}  // namespace orv
