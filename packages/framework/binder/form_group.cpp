#include "packages/framework/binder/form_group.h"

#include <QBoxLayout>
#include <QFormLayout>
#include <QGroupBox>

#include "packages/framework/translation/texts.h"

namespace orv {

QFormLayout& AddFormGroup(QBoxLayout& layout, const char* title) {
  auto* const form = new QFormLayout;
  if (!*title) {
    layout.addLayout(form);
    return *form;
  }
  auto* const box = new QGroupBox;
  SetText(*box, title, "title");
  box->setLayout(form);
  layout.addWidget(box);
  return *form;
}

}  // namespace orv
