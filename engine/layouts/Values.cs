using System.Globalization;
using System.Numerics;
using System.Reflection;
using Engine.Drawing;

namespace Engine.Layouts;

/// <summary>Parses an attribute's text as the type of the component's field.</summary>
static class Values
{
    public static bool TryRead(Type type, string text, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsArray)
            return TryReadArray(type.GetElementType()!, text, out value);

        value = null;
        if (type == typeof(string))
            value = text;
        else if (type == typeof(bool))
            value = bool.TryParse(text, out var yes) ? yes : null;
        else if (type.IsEnum)
            value = Enum.TryParse(type, text, ignoreCase: true, out var member) ? member : null;
        else if (type == typeof(Color))
            value = Color.TryParse(text, out var color) ? color : null;
        else if (type == typeof(Sprite))
            value = Game.Pictures.Find(text);
        else if (type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4))
            value = Vector(type, text);
        else if (type.IsPrimitive && double.TryParse(text, CultureInfo.InvariantCulture, out var number))
            value = Number(type, number);
        else if (type.IsValueType && type.GetConstructors() is [var constructor])
            value = Record(constructor, text.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return value != null;
    }

    /// <summary>Parses numbers separated by spaces, at most as many as <paramref name="numbers"/> can hold; false for any other text.</summary>
    public static bool TryNumbers(string text, Span<float> numbers, out int count)
    {
        count = 0;
        foreach (var part in text.AsSpan().Split(' '))
        {
            if (text[part].Length == 0)
                continue;
            if (count == numbers.Length || !float.TryParse(text[part], CultureInfo.InvariantCulture, out numbers[count++]))
                return false;
        }

        return count > 0;
    }

    /// <summary>Left, top, right and bottom from one number for all, two (left and right, top and bottom) or four.</summary>
    public static Vector4 Edges(ReadOnlySpan<float> numbers, int count) => count switch
    {
        1 => new(numbers[0]),
        2 => new(numbers[0], numbers[1], numbers[0], numbers[1]),
        _ => new(numbers[0], numbers[1], numbers[2], numbers[3]),
    };

    static object? Number(Type type, double number)
    {
        try
        {
            return Convert.ChangeType(number, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is OverflowException or InvalidCastException)
        {
            return null;
        }
    }

    static object? Vector(Type type, string text)
    {
        Span<float> numbers = stackalloc float[type == typeof(Vector2) ? 2 : type == typeof(Vector3) ? 3 : 4];
        if (!TryNumbers(text, numbers, out var count))
            return null;
        if (type == typeof(Vector4))
            return count == 3 ? null : Edges(numbers, count);
        if (count == 1)
            numbers.Fill(numbers[0]);
        return type == typeof(Vector2) ? new Vector2(numbers[0], numbers[1]) : new Vector3(numbers[0], numbers[1], numbers[2]);
    }

    // Calls a constructor with the parts as its arguments, in order.
    static object? Record(ConstructorInfo constructor, string[] parts)
    {
        var parameters = constructor.GetParameters();
        var values = new object?[parameters.Length];
        for (var i = 0; i < values.Length; i++)
        {
            if (parts.Length != values.Length || !TryRead(parameters[i].ParameterType, parts[i], out values[i]))
                return null;
        }

        return constructor.Invoke(values);
    }

    static bool TryReadArray(Type type, string text, out object? value)
    {
        var parts = text.Split(',', StringSplitOptions.TrimEntries);
        var array = Array.CreateInstance(type, parts.Length);
        value = array;
        for (var i = 0; i < parts.Length; i++)
        {
            if (!TryRead(type, parts[i], out var item))
                return false;
            array.SetValue(item, i);
        }

        return true;
    }
}
