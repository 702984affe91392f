#include "plugins/designer/properties/date_time/date_time_group.h"

#include <QBoxLayout>
#include <QFormLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QTabWidget>

#include "common/date_time/date_time_syntax.h"
#include "drawing/shapes/shape_guards.h"
#include "model/document/objects_db.h"
#include "packages/framework/controls/choice_list.h"
#include "packages/framework/controls/labels.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/services.h"
#include "plugins/designer/properties/date_time/format_buttons.h"
#include "plugins/designer/properties/date_time/offsets_tab.h"
#include "plugins/designer/properties/links/link_edit.h"
#include "plugins/designer/properties/links/var_list_dialog.h"
#include "plugins/designer/properties/page/tabs.h"

namespace orv {

TDateTimeGroup::TDateTimeGroup()
    : FPredefined(new QComboBox), FExample(NewPlainLabel()), FOffsets(new TOffsetsTab) {
  auto* const column = new QVBoxLayout(this);
  AddFormats(AddFormGroup(*column));
  FExample->setObjectName("lExample");
  FExample->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);
  AddFormGroup(*column, N_("Result example")).addRow(FExample);

  auto* const tabs = new QTabWidget;
  column->addWidget(tabs, 1);
  AddFormatButtons(*tabs, [this](const QString& token) {
    FFormat.Append(token);
    FormatEdited();
  });
  AddTab(*tabs, *FOffsets, N_("Offsets"));
  FOffsets->OnEdit = [this] { FCopyEdited = true; };
  FBinder.Add(AddFormGroup(*column),
              {{N_("UseHostDateTime"),
                controls::Check(),
                {&TzelDateTime::UseHostDateTime, &TzelDateTime::SetUseHostDateTime},
                {.Hint = N_("All labels of a job then carry the time at which it was sent. "
                            "Otherwise the printer uses its own clock.")}}});
}

void TDateTimeGroup::AddFormats(QFormLayout& form) {
  SetChoices(*FPredefined, TDateFormat::PredefinedFormats());
  connect(FPredefined, &QComboBox::activated, this, [this](int index) {
    FFormat.Choose(index);
    FormatEdited();
  });

  FCustom = new TLinkEdit(new QLineEdit, N_("Click on button to select a datasource"),
                          N_("Link to datasource"));
  FCustom->Edit().setObjectName("edtCustomFormat");
  connect(&FCustom->Edit(), &QLineEdit::textEdited, this, [this](const QString& text) {
    FFormat.Type(text);
    FormatEdited();
  });
  FCustom->OnLink = [this] {
    if (ShowVarListDlg(this, Session().Linker, FormatLink()) == TModalResult::mrOk)
      FormatLinkEdited();
  };
  FCustom->OnRemoveLink = [this] {
    FormatLink().ClearLink();
    FormatLinkEdited();
  };
  FClear = MakePushButton(N_("Clear"), N_("Deletes the custom format"), [this] {
    FFormat = FormatFor({});
    FormatEdited();
  });
  FCustom->layout()->addWidget(FClear);

  const auto addRow = [&](const char* caption, QWidget* field) {
    QLabel* const label = NewLabel(caption);
    label->setBuddy(field);
    form.addRow(label, field);
  };
  addRow(N_("Predefined formats"), FPredefined);
  addRow(N_("Custom format"), FCustom);
}

void TDateTimeGroup::Load(TZWDeShapeBase& object) {
  const auto& date = static_cast<const TzelDateTime&>(object);
  FDateTimeParams = MakeShape<TzelDateTime>();
  FDateTimeParams->AssignID(date);
  FDateTimeParams->Assign(date);
  FOffsets->Edit(*FDateTimeParams, Session().Linker);
  FBinder.Load(date);
  FFormat = FormatFor(date.GetDefaultFormat());
  FFormatEdited = FCopyEdited = false;
  FCustom->CanLink = services::DBPluginExists();
  ShowFormat();
}

TDateFormat TDateTimeGroup::FormatFor(const QString& format) const {
  return {format, Session().Document.GetDateTimeSyntaxParser().SystemFormat()};
}

void TDateTimeGroup::FormatEdited() {
  FFormatEdited = true;
  ShowFormat();
}

void TDateTimeGroup::FormatLinkEdited() {
  FCopyEdited = true;
  if (HasSource(FormatLink())) FFormat.Type(FormatLink().GetText());
  FormatEdited();
}

void TDateTimeGroup::ShowFormat() {
  const bool isLinked = HasSource(FormatLink());
  FPredefined->setCurrentIndex(FFormat.ListIndex());
  FCustom->SetDisplayDatalinkValue(FormatLink(), FFormat.Custom());
  FClear->setVisible(!isLinked);
  FClear->setEnabled(!FFormat.Custom().isEmpty());
  const QString linked = isLinked ? FormatLink().GetText() : QString();
  FExample->setText(Session().Document.GetDateTimeSyntaxParser().FormatDateTime(
      linked.isEmpty() ? FFormat.InForce() : linked, QDateTime::currentDateTime()));
}

void TDateTimeGroup::Store(TZWDeShapeBase& object) {
  auto& date = static_cast<TzelDateTime&>(object);
  const TShapeUpdate update(date);
  if (FCopyEdited) date.Assign(*FDateTimeParams);
  if (FFormatEdited || IsNewObject(date)) date.SetDefaultFormat(FFormat.InForce());
  StoreRows(FBinder, date);
}

}  // namespace orv
