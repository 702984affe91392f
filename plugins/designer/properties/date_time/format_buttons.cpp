#include "plugins/designer/properties/date_time/format_buttons.h"

#include <QFormLayout>
#include <QHBoxLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QToolButton>

#include "packages/framework/binder/form_group.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/properties/date_time/date_format.h"
#include "plugins/designer/properties/page/tabs.h"

namespace orv {
namespace {

using TAppend = std::function<void(const QString&)>;

struct TTokenButton {
  const char* Caption;
  const char* Token;
};

void AddRow(QFormLayout& form, const char* caption, const std::vector<QWidget*>& widgets) {
  QLabel* const label = NewLabel(caption);
  auto* const row = new QHBoxLayout;
  row->setSpacing(2);
  form.addRow(label, row);
  for (QWidget* const widget : widgets) row->addWidget(widget);
  row->addStretch();
  label->setBuddy(widgets.front());
}

void AddTokens(QFormLayout& form, const char* caption, std::initializer_list<TTokenButton> tokens,
               const TAppend& append) {
  std::vector<QWidget*> buttons;
  for (const TTokenButton& token : tokens) {
    auto* const button = new QToolButton;
    const auto text = QString::fromLatin1(token.Token);
    button->setObjectName(text);
    button->setToolTip(text);
    SetText(*button, token.Caption);
    QObject::connect(button, &QToolButton::clicked, button, [append, text] { append(text); });
    buttons.push_back(button);
  }
  AddRow(form, caption, buttons);
}

void AddCustomChar(QFormLayout& form, QChar proposal, const TAppend& append) {
  auto* const edit = new QLineEdit(proposal);
  edit->setMaximumWidth(edit->fontMetrics().averageCharWidth() * 10);
  AddRow(form, N_("Custom char"),
         {edit, MakePushButton(N_("Add"), "", [=] { append(TDateFormat::Quoted(edit->text())); })});
}

}  // namespace

void AddFormatButtons(QTabWidget& tabs, const TAppend& append) {
  QFormLayout& date = AddFormGroup(AddTab(tabs, N_("Date")));
  AddTokens(date, N_("Day"),
            {{"0-6", "w0"},
             {"1-7", "w"},
             {"1-31", "d"},
             {"01-31", "dd"},
             {"1-365", "d1"},
             {N_("mo."), "dd2"},
             {N_("mon."), "ddd"},
             {N_("monday"), "dddd"}},
            append);
  AddTokens(date, N_("Week"), {{"1-52", "ww"}, {"01-52", "ww2"}}, append);
  AddTokens(date, N_("Month"),
            {{"1-12", "m"}, {"01-12", "mm"}, {N_("jan."), "mmm"}, {N_("january"), "mmmm"}}, append);
  AddTokens(date, N_("Year"), {{"99", "yy"}, {"2099", "yyyy"}}, append);
  AddCustomChar(date, u'/', append);

  QFormLayout& time = AddFormGroup(AddTab(tabs, N_("Time")));
  AddTokens(time, N_("Hour"),
            {{"1-12", "H12"},
             {"01-12", "H012"},
             {"1-24", "H24"},
             {"01-24", "H024"},
             {"am/pm", "XM"},
             {"ISOTime", "ISOTIME"}},
            append);
  AddTokens(time, N_("Min"), {{"00-59", "nn"}}, append);
  AddTokens(time, N_("Sec"), {{"00-59", "ss"}}, append);
  AddCustomChar(time, u':', append);
}

}  // namespace orv
