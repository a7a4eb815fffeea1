// Objects with a different value in every column and field, for whoever wants to see that nothing is lost or mixed up.
#pragma once

#include "host/data/Z_Datenblob.h"

class Samples {
public:
    template <class T> void Fill(T &value) {
        const int n = ++count_;
        if constexpr (requires { T::table; }) {
            std::apply([&](const auto &...column) { (FillColumn(value.*column.member, column.width), ...); }, EntriesOf<T>());
        } else if constexpr (requires { value.template Get<0>(); }) {
            FillParts(value, std::make_index_sequence<T::partCount>{});
        } else if constexpr (requires { T::Fields(value); }) {
            std::apply([&](auto &...field) { (Fill(field), ...); }, T::Fields(value));
        } else if constexpr (requires { std::tuple_size<T>::value; }) {
            for (auto &element : value) Fill(element);
        } else if constexpr (requires { value.AddNew(); }) {
            for (int i = 0; i < 3; ++i) Fill(*value.AddNew());
        } else if constexpr (std::same_as<T, Z_MultiLanguageText>) {
            value.SetText(u"DE"_s, u"Rollläden für große Öffnungen %1\n2. Zeile"_s.arg(n));
            value.SetEntry({u"EN"_s, u"%1 shutters \"&<>"_s.arg(n), u"<b>%1</b>"_s.arg(n)});
        } else if constexpr (std::same_as<T, QString>) {
            value = u"Größe ß€ 𝄞 %1"_s.arg(n);
        } else if constexpr (std::same_as<T, Z_ID>) {
            value = Z_ID{(qint64{1} << 60) + n};
        } else if constexpr (std::same_as<T, bool>) {
            value = true;
        } else {
            value = T(n) + T(0.1);
        }
    }

private:
    // Texts fill their column to its width.
    template <class Member> void FillColumn(Member &member, int width) {
        if constexpr (std::same_as<Member, X_String>)
            member = (QString::number(++count_) + u"äÖß€"_s.repeated(width)).left(width);
        else if constexpr (std::same_as<Member, X_Blob>) member = QByteArray{"\0\1bytes\xff", 8} + QByteArray::number(++count_);
        else if constexpr (requires { typename Member::Plain; }) {
            typename Member::Plain plain{};
            Fill(plain);
            member = plain;
        } else Fill(member);
    }
    template <class Blob, size_t... index> void FillParts(Blob &blob, std::index_sequence<index...>) {
        (Fill(blob.template Get<index>()), ...);
    }

    int count_ = 0;
};
