Console.WriteLine("Zor");
