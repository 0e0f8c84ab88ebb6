/*
 * Turns objects into JSON text and back by reflection, taking the fields to handle from
 * PlainFields. Both ways are recursive: the public Overwrite parses the text and lets the private
 * Overwrite walk the target's fields, where Read converts each value and comes back to Overwrite
 * for nested objects, while ToText hands the whole tree to Write. When reading, the field's
 * declared type decides how a value is taken; when writing, mostly the value itself does.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Vay;

/// <summary>
/// The form in which the game keeps plain objects: one JSON member a public field, under the field's own name, those of
/// base classes first. Reading changes an object in place. What the text leaves out stays as it was, what the object
/// does not have is ignored, and a list is replaced as a whole. Numbers may be quoted, as other programs write them.
/// </summary>
public static class PlainJson
{
    /// <summary>Text that cannot be read is an <see cref="ArgumentException"/>.</summary>
    public static T Read<T>(string text) where T : class, new()
    {
        var target = new T();
        Overwrite(target, text);
        return target;
    }

    /// <summary>Text of another shape than the target's is an <see cref="ArgumentException"/>; fields before the fault may have changed.</summary>
    public static void Overwrite(object target, string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            if (document.RootElement.ValueKind != JsonValueKind.Object)
            {
                throw new JsonException("it is no object");
            }

            Overwrite(target, document.RootElement);
        }
        catch (Exception failure) when (failure is JsonException or FormatException or InvalidOperationException or OverflowException)
        {
            // Gathers what the parser, the element getters and the conversions throw, so that
            // callers such as the loading of player files need to catch only one kind.
            throw new ArgumentException($"The text of {target.GetType().Name} cannot be read: {failure.Message}", failure);
        }
    }

    public static string ToText(object value, bool indented = false)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var options = new JsonWriterOptions { Indented = indented, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
        // The writer has to be disposed before the buffer is read, since that flushes the last of
        // the text into it.
        using (var writer = new Utf8JsonWriter(buffer, options))
        {
            Write(writer, value, value.GetType());
        }

        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    private static void Overwrite(object target, JsonElement members)
    {
        foreach (var field in PlainFields.Of(target.GetType()))
        {
            if (members.TryGetProperty(field.Name, out var value))
            {
                // The present value goes along so that a nested object is changed in place;
                // setting the result matters for structs, which are boxed copies, and for objects
                // just created.
                field.SetValue(target, Read(value, field.FieldType, field.GetValue(target)));
            }
        }
    }

    private static object? Read(JsonElement value, Type type, object? present)
    {
        // A null text becomes empty and anything else keeps what it had. List items have no
        // present value, so there a null that is no text ends in an exception.
        if (value.ValueKind == JsonValueKind.Null)
        {
            return type == typeof(string) ? "" : present;
        }

        if (type == typeof(string))
        {
            return TextOf(value);
        }

        if (type == typeof(bool))
        {
            return value.ValueKind == JsonValueKind.String ? bool.Parse(value.GetString()!) : value.GetBoolean();
        }

        // Names and numbers both parse, but TryParse also accepts numbers without a member: with
        // members 0 to 2, 7 parses and only IsDefined refuses it.
        if (type.IsEnum)
        {
            // 0 is what a field holds that was never set, whether or not the enumeration names it.
            return Enum.TryParse(type, TextOf(value), out var member) && (Enum.IsDefined(type, member) || TextOf(value) == "0")
                ? member
                : throw new JsonException($"a value is no {type.Name}");
        }

        if (type.IsPrimitive)
        {
            var number = Convert.ChangeType(TextOf(value), type, CultureInfo.InvariantCulture);
            // Parsing 1e40 as a float yields infinity instead of an overflow, so it is refused
            // here; 300 for a byte already throws in the conversion.
            return double.IsFinite(Convert.ToDouble(number, CultureInfo.InvariantCulture)) ? number : throw new JsonException("a number is too large");
        }

        if (PlainFields.ItemOf(type) is { } item)
        {
            return ReadList(value, type, item);
        }

        // A type created here needs a parameterless constructor, whose values remain for members
        // that the text omits.
        var target = present ?? Activator.CreateInstance(type)!;
        Overwrite(target, value);
        return target;
    }

    private static IList ReadList(JsonElement value, Type type, Type item)
    {
        // Every item is read before the new list exists, so a fault leaves the field's old list
        // untouched.
        var items = value.EnumerateArray().Select(element => Read(element, item, null) ?? throw new JsonException("a list holds null")).ToList();
        var list = type.IsArray ? Array.CreateInstance(item, items.Count) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < items.Count; i++)
        {
            // An array has a fixed length and refuses Add, while a new List is empty and has no
            // index to set.
            if (type.IsArray)
            {
                list[i] = items[i];
            }
            else
            {
                list.Add(items[i]);
            }
        }

        return list;
    }

    private static string TextOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString()!,
        JsonValueKind.Number => value.GetRawText(),
        _ => throw new JsonException($"{value.ValueKind} stands in place of a text or number"),
    };

    private static void Write(Utf8JsonWriter writer, object? value, Type type)
    {
        // The order counts: string, bool, float and double are IConvertible too and would
        // otherwise reach the conversion to a whole number, making 1.5 a 2.
        switch (value)
        {
            case null when type == typeof(string):
                writer.WriteStringValue("");
                break;
            // A null list is written as [] and therefore comes back empty, not null.
            case null when PlainFields.ItemOf(type) is not null:
                writer.WriteStartArray();
                writer.WriteEndArray();
                break;
            case null:
                writer.WriteNullValue();
                break;
            case string text:
                writer.WriteStringValue(text);
                break;
            case bool flag:
                writer.WriteBooleanValue(flag);
                break;
            case float number:
                writer.WriteNumberValue(number);
                break;
            case double number:
                writer.WriteNumberValue(number);
                break;
            case Enum or IConvertible:
                writer.WriteNumberValue(Convert.ToInt64(value, CultureInfo.InvariantCulture));
                break;
            case IList list:
                writer.WriteStartArray();
                foreach (var item in list)
                {
                    Write(writer, item, PlainFields.ItemOf(type)!);
                }

                writer.WriteEndArray();
                break;
            default:
                writer.WriteStartObject();
                foreach (var field in PlainFields.Of(value.GetType()))
                {
                    writer.WritePropertyName(field.Name);
                    Write(writer, field.GetValue(value), field.FieldType);
                }

                writer.WriteEndObject();
                break;
        }
    }
}
